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

/** Rocks what should be noticed. */
export const ShakeUtils = {
  /** Between two angles, in degrees; for ever unless a time is given. */
  shake(node: Node, a: number, b: number, duration = -1): void {
    ShakeUtils.stopShake(node);
    shakes.set(node, { a, b, until: duration > 0 ? clock.now + duration : Number.POSITIVE_INFINITY });
    node.timerLoop(TURN_MS, turn);
  },

  /** As if something struck it: less and less, or on and on. Only the eye notices. */
  shakeSprite(node: Node, loop: boolean, strength = 2, direction = ShakeSpriteDirection.ALL): void {
    const reach = 5 * strength;
    let step = 0;
    const jolt = (): void => {
      const way = loop ? reach : reach * (1 - 0.05 * step);
      const angle = Math.random() * 2 * Math.PI;
      const isOver = !loop && step++ >= JOLTS;
      const [x, y] = isOver ? [0, 0] : [Math.cos(angle) * way, Math.sin(angle) * way];
      node.sway.set({ x: direction === UpAndDown ? 0 : x, y: direction === LeftAndRight ? 0 : y });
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
  // The angle that was read back may differ by a rounding.
  this.rotation = Math.abs(this.rotation - a) < 0.001 ? b : a;
  if (clock.now >= until) ShakeUtils.stopShake(this);
}
