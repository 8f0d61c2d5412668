import { ease } from './ease';
import type { Node } from './Node';

/** Whatever its size, a control gives way by about so many points. */
const DEPTH = 14;
const MOST = 0.1;
/** Whole panels that close on a tap stand still. */
const LARGEST = 240_000;

let pressed: Node | null = null;

/** The control under the finger sinks a little. */
export function giveWay(target: Node): void {
  let node: Node | null = target;
  while (node && !node.givesWay) node = node.parent;
  if (!node || node.width * node.height > LARGEST) return;
  pressed = node;
  const scale = 1 - Math.min(MOST, DEPTH / Math.max(node.width, node.height, 1));
  node.sway.to({ scaleX: scale, scaleY: scale }, 70);
}

/** The finger is gone, or went on to scroll. */
export function springBack(): void {
  if (pressed && !pressed.destroyed) pressed.sway.to({ scaleX: 1, scaleY: 1 }, 420, ease.swingOut);
  pressed = null;
}
