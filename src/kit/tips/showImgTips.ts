import type { Node } from '#engine/Node';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { TipsManager } from './TipsManager';

const DURATION_MS = 1000;

/** Shows a node in the centre of the screen for a second, then destroys it. */
export function showImgTips(picture: Node | null): void {
  if (!picture) return;
  const { width, height } = ScreenAdapter;
  const middle = (room: number, size: number): number => Math.floor((room - size) / 2);
  TipsManager.instance.addChild(picture).pos(middle(width, picture.width), middle(height, picture.height));
  picture.timer(DURATION_MS, picture.destroy);
}
