import { ItemVO } from '#data/item/ItemVO';
import { PathUtil } from '#framework/util/PathUtil';
import { SevenDaySignItemUI } from '#ui/sevenDaySign/item/SevenDaySignItem';
import { SevenDaySignProxy } from '../../SevenDaySignProxy';
import type { SevenSignRef } from '../../SevenSignRefMgr';

/** Day of the seven-day sign-in, with the icon of its gift. */
export class SevenDaySignItem extends SevenDaySignItemUI {
  constructor() {
    super();
    // Don't open the item details on a tap, because a tap selects the day.
    this.comItem.showTipsEnable = false;
  }

  setData({ refId, icon }: SevenSignRef): void {
    const { re } = SevenDaySignProxy;
    const isTaken = re.isReceiveAppointDay(refId);
    this.select = false;
    this.comItem.setData(new ItemVO(Number(icon), 0));
    this.imgDay.skin = PathUtil.getSevenSignDay(refId);
    this.imgStar.visible = refId === re.cumulativeLoginDays;
    this.imgGet.visible = isTaken;
    this.imgRedPoint.visible = re.canReceive(refId);
  }

  set select(on: boolean) {
    this.imgBg.skin = PathUtil.getSevenSignSelect(on);
  }
}
