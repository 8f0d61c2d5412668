import type { Node } from '#engine/Node';
import { ADItemUI } from '#ui/ad/item/ADItem';
import { ADProxy } from '../ADProxy';

/** Marks a control in its middle, as long as a film can be watched for what it gives. */
export function addADItem(adId: number, parent: Node, x = 0, y = 0): void {
  if (!ADProxy.re.hasAD(adId)) return;
  Object.assign(parent.addChild(new ADItemUI()), { centerX: x, centerY: y });
}
