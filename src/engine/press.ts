import { ease } from './ease';
import type { Node } from './Node';

/** A pressed control's longer side shrinks by this many pixels, but at most by the fraction `MAX_SHRINK`. */
const SHRINK_PIXELS = 14;
const MAX_SHRINK = 0.1;
/** Maximum area in square pixels. Larger controls, such as panels that close on a tap, don't shrink. */
const MAX_AREA = 240_000;

let pressed: Node | null = null;

/** Shrinks the control under the finger a little. */
export function animatePress(target: Node): void {
  let node: Node | null = target;
  while (node && !node.givesWay) node = node.parent;
  if (!node || node.width * node.height > MAX_AREA) return;
  pressed = node;
  const scale = 1 - Math.min(MAX_SHRINK, SHRINK_PIXELS / Math.max(node.width, node.height, 1));
  node.sway.to({ scaleX: scale, scaleY: scale }, 70);
}

/** Restores the size of the pressed control when the finger is lifted or starts to scroll. */
export function animateRelease(): void {
  if (pressed && !pressed.destroyed) pressed.sway.to({ scaleX: 1, scaleY: 1 }, 420, ease.swingOut);
  pressed = null;
}
