import type { Node } from '#engine/Node';
import { ADItemUI } from '#ui/ad/item/ADItem';
import { ADProxy } from '../ADProxy';

/** Adds a video icon to the centre of a control if the rewarded video is available today. */
export function addADItem(adId: number, parent: Node, x = 0, y = 0): void {
  if (!ADProxy.re.hasAD(adId)) return;
  Object.assign(parent.addChild(new ADItemUI()), { centerX: x, centerY: y });
}
