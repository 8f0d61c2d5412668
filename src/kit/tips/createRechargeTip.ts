import type { Node } from '#engine/Node';
import { CommonRechargeTipsItemUI } from '#ui/kit/cell/item/CommonRechargeTipsItem';

export function createRechargeTip(text: string): Node {
  const tip = new CommonRechargeTipsItemUI();
  tip.lbNum.text = text;
  tip.boxTips.width = 190 + tip.lbNum.displayWidth;
  tip.anchorX = 0.5;
  tip.anchorY = 0.5;
  return tip;
}
