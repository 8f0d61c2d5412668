import type { Node } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';

const RISE = 300;
const RISE_MS = 600;

/** A like flies up from whom it is for. */
export function riseHeart(heart: Node): void {
  clearTweens(heart);
  heart.visible = true;
  heart.alpha = 1;
  heart.sway.set({ y: 0 }).to({ y: -RISE }, RISE_MS);
  tween(heart, { alpha: 0 }, RISE_MS);
}
