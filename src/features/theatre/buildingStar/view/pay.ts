import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import type { ItemBox } from '#kit/item/ItemBox';
import { BuildingStarPlayRewardRefMgr, type Role } from '../BuildingStarRefs';
import { ZI_MING } from '../BuildingStarRules';
import { BuildingStarUtil } from '../BuildingStarUtil';

/** What a role pays, whatever the applause. */
export const payOf = ({ type, difficulty }: Role): ItemVO[] =>
  ItemUtils.design2itemList(
    BuildingStarPlayRewardRefMgr.it.getBuildingStarPlayRewardRef(type, difficulty)?.reward ?? '',
  );

/** Items whose number depends on her stars say from where to where. */
export function showPay(list: List, items: readonly ItemVO[], difficulty: number): void {
  list.renderHandler = (box: ItemBox) => {
    const id = box.vo?.itemRefId ?? 0;
    if (BuildingStarUtil.isDifficultyItem(id)) box.setCustomCountStr(BuildingStarUtil.getRewardsDesc(difficulty));
  };
  list.array = items;
}

interface Pay {
  readonly imgItem: Image;
  readonly labPopularity: Label;
}

/** Popularity is no thing for the bag: it stands beside the others, which are given back. */
export function setFameAside(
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
