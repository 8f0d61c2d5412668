import type { Node } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';

const RISE = 300;
const RISE_MS = 600;

/** Lets the heart of a like rise and fade out. */
export function playLikeEffect(heart: Node): void {
  clearTweens(heart);
  heart.visible = true;
  heart.alpha = 1;
  heart.sway.set({ y: 0 }).to({ y: -RISE }, RISE_MS);
  tween(heart, { alpha: 0 }, RISE_MS);
}
