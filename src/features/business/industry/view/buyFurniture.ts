import { ItemUtils } from '#data/item/ItemUtils';
import type { Node } from '#engine/Node';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import type { BuildingFurnitureRef } from '#features/business/building/IndustryRefs';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';

/** Type of furniture that isn't placed automatically after the purchase. */
const MANUAL_TYPE = 3;

/** Buys furniture after a confirmation. Places it, except collectibles. Returns whether the player owns it now. */
export async function buyFurniture(control: Node, piece: BuildingFurnitureRef): Promise<boolean> {
  const { refId, slotId, type, name, cost, preRefId } = piece;
  if (preRefId > 0 && !IndustryProxy.re.isFurnitureUnlock(preRefId)) {
    gameHooks.showTips(Language.m32);
    return false;
  }
  if (!(await confirmCost(ItemUtils.design2itemList(cost), Language.p118 + name))) return false;
  await submit(control, async () => {
    await IndustryProxy.re.sendBuildingFurnitureUnlock(refId);
    gameHooks.showTips(Language.p305);
    if (type !== MANUAL_TYPE) await IndustryProxy.re.sendBuildingFurnitureSet(slotId, refId);
  });
  return IndustryProxy.re.isFurnitureUnlock(refId);
}
