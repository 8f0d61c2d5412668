import type { Node } from '#engine/Node';
import { type Tween, tween } from '#engine/Tween';

type Transform = Readonly<Record<'scaleX' | 'scaleY' | 'x' | 'y', number>>;

const transformOf = ({ scaleX, scaleY, x, y }: Node): Transform => ({ scaleX, scaleY, x, y });

/** Returns the position and scale that shrink a node towards its centre, regardless of its pivot. */
export function shrunkTransform(node: Node, factor: number): Transform {
  const { scaleX, scaleY, x, y } = node;
  const shift = (size: number, pivot: number, scale: number): number => (size / 2 - pivot) * scale * (1 - factor);
  return {
    scaleX: scaleX * factor,
    scaleY: scaleY * factor,
    x: x + shift(node.width, node.pivotX, scaleX),
    y: y + shift(node.height, node.pivotY, scaleY),
  };
}

/**
 * Control that is playing the bounce animation. If another control starts to bounce, this one returns to its original
 * size immediately.
 */
let bouncing: { readonly node: Node; readonly rest: Transform; moving: Tween } | null = null;

export const ClickUtils = {
  /** Makes a pressed control bounce once: the control shrinks, then returns to its size. */
  onClickScale(node: Node, duration = 100, factor = 0.9): void {
    settle();
    const rest = transformOf(node);
    const back = (): void => {
      if (bouncing?.node === node) bouncing.moving = tween(node, rest, duration, { done: settle });
    };
    bouncing = { node, rest, moving: tween(node, shrunkTransform(node, factor), duration, { done: back }) };
  },
};

function settle(): void {
  if (!bouncing) return;
  const { node, rest, moving } = bouncing;
  bouncing = null;
  moving.stop();
  if (!node.destroyed) Object.assign(node, rest);
}
