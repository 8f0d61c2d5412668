import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import type { ItemBox } from '#kit/item/ItemBox';
import { BuildingStarPlayRewardRefMgr, type TroupeRole } from '../BuildingStarRefs';
import { ZI_MING } from '../BuildingStarRules';
import { BuildingStarUtil } from '../BuildingStarUtil';

/** Base pay of a theatre role, for players who earn only one star in each act. More stars raise the pay. */
export const baseRolePay = ({ type, difficulty }: TroupeRole): ItemVO[] =>
  ItemUtils.design2itemList(
    BuildingStarPlayRewardRefMgr.it.getBuildingStarPlayRewardRef(type, difficulty)?.reward ?? '',
  );

/** Lists the pay of a theatre role. Amounts that depend on the player's stars are shown as a range: "40~60". */
export function showRolePay(list: List, items: readonly ItemVO[], { difficulty, type }: TroupeRole): void {
  list.renderHandler = (box: ItemBox) => {
    const id = box.vo?.itemRefId ?? 0;
    if (BuildingStarUtil.isDifficultyItem(id)) box.setCustomCountStr(BuildingStarUtil.getRewardsDesc(difficulty, type));
  };
  list.array = items;
}

interface Pay {
  readonly imgItem: Image;
  readonly labPopularity: Label;
}

/** Shows the popularity points of a reward separately, with an icon and a label. Returns the other items. */
export function showPopularityPay(
  { imgItem, labPopularity }: Pay,
  items: readonly ItemVO[],
  words: (fame: ItemVO | undefined) => string,
): ItemVO[] {
  const fame = items.findLast(({ itemRefId }) => itemRefId === ZI_MING);
  const rest = items.filter((item) => item !== fame);
  imgItem.visible = fame !== undefined;
  if (fame) imgItem.skin = fame.getItemIcon();
  labPopularity.text = words(fame);
  return rest;
}
