import type { Node } from '#engine/Node';
import { type Tween, tween } from '#engine/Tween';

type Place = Readonly<Record<'scaleX' | 'scaleY' | 'x' | 'y', number>>;

const placeOf = ({ scaleX, scaleY, x, y }: Node): Place => ({ scaleX, scaleY, x, y });

/** Position and scale that shrink a node around its centre, wherever its anchor is. */
export function shrunk(node: Node, factor: number): Place {
  const { scaleX, scaleY, x, y } = node;
  const shift = (size: number, pivot: number, scale: number): number => (size / 2 - pivot) * scale * (1 - factor);
  return {
    scaleX: scaleX * factor,
    scaleY: scaleY * factor,
    x: x + shift(node.width, node.pivotX, scaleX),
    y: y + shift(node.height, node.pivotY, scaleY),
  };
}

/** Control that is bouncing now. When another one starts, it returns to its original size at once. */
let bouncing: { readonly node: Node; readonly rest: Place; moving: Tween } | null = null;

export const ClickUtils = {
  /** Makes a tapped control bounce. */
  onClickScale(node: Node, duration = 100, factor = 0.9): void {
    settle();
    const rest = placeOf(node);
    const back = (): void => {
      if (bouncing?.node === node) bouncing.moving = tween(node, rest, duration, { done: settle });
    };
    bouncing = { node, rest, moving: tween(node, shrunk(node, factor), duration, { done: back }) };
  },
};

function settle(): void {
  if (!bouncing) return;
  const { node, rest, moving } = bouncing;
  bouncing = null;
  moving.stop();
  if (!node.destroyed) Object.assign(node, rest);
}
