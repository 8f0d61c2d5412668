import type { DollarRewardRef } from '#features/business/building/BuildingRefs';
import { MakeMoneyTabItemUI } from '#ui/makeMoney/item/MakeMoneyTabItem';
import { canTake, isTaken } from '../../targets';

/** One of the money targets, and whether its reward was taken. */
export class MakeMoneyTabItem extends MakeMoneyTabItemUI {
  set dataSource(target: DollarRewardRef) {
    this.btnTab.setData(target.title, this.btnTab.selected, canTake(target));
    this.img.visible = isTaken(target);
  }

  set selected(on: boolean) {
    this.btnTab.selected = on;
    this.img.y = on ? 6 : 11;
  }
}
