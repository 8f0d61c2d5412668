import type { Node } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';

const RISE = 300;
const RISE_MS = 600;

/** Animates a like: the heart icon rises and fades out. */
export function playLikeEffect(heart: Node): void {
  clearTweens(heart);
  heart.visible = true;
  heart.alpha = 1;
  heart.sway.set({ y: 0 }).to({ y: -RISE }, RISE_MS);
  tween(heart, { alpha: 0 }, RISE_MS);
}
