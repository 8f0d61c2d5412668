import type { DollarRewardRef } from '#features/business/building/BuildingRefs';
import { MakeMoneyTabItemUI } from '#ui/makeMoney/item/MakeMoneyTabItem';
import { canClaimMoneyTarget, isMoneyTargetClaimed } from '../../targets';

/** Tab of a money target, with a mark if its reward was claimed. */
export class MakeMoneyTabItem extends MakeMoneyTabItemUI {
  set dataSource(target: DollarRewardRef) {
    this.btnTab.setData(target.title, this.btnTab.selected, canClaimMoneyTarget(target));
    this.img.visible = isMoneyTargetClaimed(target);
  }

  set selected(on: boolean) {
    this.btnTab.selected = on;
    this.img.y = on ? 6 : 11;
  }
}
