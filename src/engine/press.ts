import { ease } from './ease';
import type { Node } from './Node';

/** Pixels by which the longer side of a pressed control shrinks, at most a tenth of its size. */
const DEPTH = 14;
const MOST = 0.1;
/** Largest area of a control that shrinks, in square pixels. Whole panels that close on a tap don't. */
const LARGEST = 240_000;

let pressed: Node | null = null;

/** Shrinks the control under the finger a little. */
export function giveWay(target: Node): void {
  let node: Node | null = target;
  while (node && !node.givesWay) node = node.parent;
  if (!node || node.width * node.height > LARGEST) return;
  pressed = node;
  const scale = 1 - Math.min(MOST, DEPTH / Math.max(node.width, node.height, 1));
  node.sway.to({ scaleX: scale, scaleY: scale }, 70);
}

/** Restores the pressed control, when the finger is lifted or starts to scroll. */
export function springBack(): void {
  if (pressed && !pressed.destroyed) pressed.sway.to({ scaleX: 1, scaleY: 1 }, 420, ease.swingOut);
  pressed = null;
}
