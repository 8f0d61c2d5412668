import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { ShakeSpriteDirection } from '#framework/enums/views';

interface Shake {
  readonly a: number;
  readonly b: number;
  readonly until: number;
}

const { UpAndDown, LeftAndRight } = ShakeSpriteDirection;
const TURN_MS = 250;
const JOLTS = 10;
const shakes = new WeakMap<Node, Shake>();

/** Shakes nodes to draw attention to them. */
export const ShakeUtils = {
  /**
   * Tilts a node back and forth between the angles `a` and `b`, in degrees. `duration` is in milliseconds; -1 =
   * endless. To move a node back and forth instead, use `shakeSprite`.
   */
  shake(node: Node, a: number, b: number, duration = -1): void {
    ShakeUtils.stopShake(node);
    shakes.set(node, { a, b, until: duration > 0 ? clock.now + duration : Number.POSITIVE_INFINITY });
    node.timerLoop(TURN_MS, turn);
  },

  /**
   * Shakes a node once with decreasing strength or, if `loop` is true, endlessly. Doesn't change the node's `x` and
   * `y`.
   */
  shakeSprite(node: Node, loop: boolean, strength = 2, direction = ShakeSpriteDirection.ALL): void {
    const reach = 5 * strength;
    let step = 0;
    const jolt = (): void => {
      const way = loop ? reach : reach * (1 - 0.05 * step);
      const angle = Math.random() * 2 * Math.PI;
      const isOver = !loop && step++ >= JOLTS;
      const [x, y] = isOver ? [0, 0] : [Math.cos(angle) * way, Math.sin(angle) * way];
      // Reset the scale, too: `set` interrupts other movements, such as the bounce of a counter's icon.
      const scale = { scaleX: 1, scaleY: 1 };
      node.sway.set({ ...scale, x: direction === UpAndDown ? 0 : x, y: direction === LeftAndRight ? 0 : y });
      if (isOver) node.clearTimer(jolt);
    };
    node.timerLoop(Math.max(20, 70 - reach), jolt);
  },

  stopShake(node: Node): void {
    if (!shakes.delete(node) || node.destroyed) return;
    node.clearTimer(turn);
    node.rotation = 0;
  },
};

function turn(this: Node): void {
  const { a, b, until } = shakes.get(this)!;
  // Compare with a tolerance, because the node may have rounded the angle.
  this.rotation = Math.abs(this.rotation - a) < 0.001 ? b : a;
  if (clock.now >= until) ShakeUtils.stopShake(this);
}
