import { dataHooks } from '#data/hooks';
import { ItemVO } from '#data/item/ItemVO';
import type { RowOf } from '#data/ref/table';
import type { itemRewardRef } from '#data/ref/tables/tables';
import type { Cell } from '#engine/ui/List';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { eITEM_TYPE } from '#framework/enums/items';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { ItemChooseItemUI } from '#ui/item/item/ItemChooseItem';

/** Reward that the player can choose from a gift. */
export type GiftChoice = RowOf<typeof itemRewardRef>;

/** Id of the partner that a gift's reward contains, either as a whole partner or as tokens. */
export function partnerIdOf({ rewardId }: GiftChoice): number {
  const reward = new ItemVO(rewardId);
  const isFragment = reward.type === eITEM_TYPE.talentFragment;
  return isFragment ? Number.parseInt(reward.getItemConfig()!.icon, 10) || 0 : rewardId;
}

/** Selectable item or reward, with the number that the player owns. */
export class ItemChooseItem extends ItemChooseItemUI implements Cell {
  constructor() {
    super();
    this.viewItem.showTipsEnable = false;
  }

  get selected(): boolean {
    return this.itemSelectImg.visible;
  }

  set selected(on: boolean) {
    this.itemSelectImg.visible = on;
  }

  /**
   * Shows a reward of a gift. With `onlyOwned`, rewards for partners that the player doesn't have are labelled "not
   * owned".
   */
  setData(choice: GiftChoice, onlyOwned = false): void {
    const reward = new ItemVO(choice.rewardId, choice.max);
    const token = reward.type === eITEM_TYPE.talent ? TalentUtil.getFragmentByTalentRefId(partnerIdOf(choice)) : null;
    this.show(reward, token ?? reward);
    this.lbHas.text = dataHooks.ownsPartner(partnerIdOf(choice)) ? Language.owned : onlyOwned ? Language.notOwned : '';
  }

  /** Shows an item that isn't part of a gift, such as a flower. */
  setItem(item: ItemVO): void {
    this.show(item);
    this.lbHas.text = item.getBagCount() > 0 ? '' : Language.notOwned;
  }

  /**
   * Shows an item, and how many copies of `counted` the player owns. For a partner, `counted` is the partner's token,
   * since the player can't own the same partner twice.
   */
  private show(item: ItemVO, counted = item): void {
    this.viewItem.setData(item);
    this.lbName.text = item.itemName;
    this.lbName.color = item.orderColor;
    this.lbCount.text = Language.y126 + MathUtil.brief(counted.getBagCount());
  }
}
