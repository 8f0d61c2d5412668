import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { submit } from '#kit/view/tap';
import { WelfareWeekendItemUI } from '#ui/welfare/item/WelfareWeekendItem';
import { WelfareProxy } from '../../WelfareProxy';
import type { WeekendRewardRef } from '../../WelfareRefs';
import { daysToWeekendGift, weekendGiftOf } from '../../WelfareRules';

export class WelfareWeekendItem extends WelfareWeekendItemUI {
  private sort = 0;

  constructor() {
    super();
    const { btnOK } = this;
    btnOK.clickHandler = () => submit(btnOK, () => WelfareProxy.re.requestWeekendRewardTakeReqMsg(this.sort));
  }

  set dataSource(row: WeekendRewardRef) {
    this.setData(row);
  }

  setData({ sort, reward }: WeekendRewardRef): void {
    const { lbTitle1, list, btnOK, lbTime, imgRed, imgGet } = this;
    const { p200, p201, p828, p829, p830, p831 } = Language;
    const weekday = TimerUtils.getNowTimeWeek(TimerUtils.serverTime);
    const isToday = weekendGiftOf(weekday) === sort;
    const isTaken = WelfareProxy.re.weekendRewardId.includes(sort);
    this.sort = sort;
    lbTitle1.text = sort === 1 ? p828 : sort === 2 ? p829 : p830;
    list.array = ItemUtils.design2itemList(reward);
    imgGet.visible = isToday && isTaken;
    btnOK.visible = !imgGet.visible;
    btnOK.label = imgGet.visible ? p201 : p200;
    btnOK.disabled = !isToday;
    imgRed.visible = isToday;
    lbTime.visible = !isToday;
    lbTime.text = `${daysToWeekendGift(sort, weekday, isTaken)}${p831}`;
  }
}
