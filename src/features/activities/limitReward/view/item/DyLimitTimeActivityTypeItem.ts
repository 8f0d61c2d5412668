import { RPMgr } from '#data/redpoint/RPMgr';
import { markTabDone } from '#kit/tab/markTabDone';
import { DyLimitTimeActivityTypeItemUI } from '#ui/limitReward/item/DyLimitTimeActivityTypeItem';
import type { DyLimitTimeActivityVO } from '../../DyLimitTimeActivityVO';

/** Tab that opens a limited-time activity, with the activity's name, picture and badge. */
export class DyLimitTimeActivityTypeItem extends DyLimitTimeActivityTypeItemUI {
  set dataSource(record: DyLimitTimeActivityVO) {
    this.setData(record);
  }

  set selected(on: boolean) {
    this.setSelect(on);
  }

  setData(record: DyLimitTimeActivityVO): void {
    this.imgBg.skin = record.bg;
    this.lbName.text = record.typeRef?.title ?? '';
    RPMgr.setIcon(record.hasReward, this);
    markTabDone(this, record.isDone);
  }

  setSelect(on: boolean): void {
    this.imgSelect.visible = on;
  }
}
