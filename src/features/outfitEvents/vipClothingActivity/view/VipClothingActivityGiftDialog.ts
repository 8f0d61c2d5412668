import { packRows } from '#features/activities/activity/goodsRows';
import { normalizeGift } from '#features/activities/activity/RowRules';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { VipClothingActivityGiftDialogUI } from '#ui/vipClothingActivity/VipClothingActivityGiftDialog';
import { uselessVipToken, VipClothingActivityProxy, type VipClothingRecord } from '../VipClothingActivityProxy';

/** Offers packs that contain tokens: free, for diamonds or for real money. Available until the event closes. */
export class VipClothingActivityGiftDialog extends view(VipClothingActivityGiftDialogUI, 0, ActivityRecordPage) {
  protected readonly records = VipClothingActivityProxy.re.records;

  protected override show(record: VipClothingRecord): void {
    const { activity, giftInfo, gifts } = record;
    const isClosed = (): boolean => activity.closeTime <= TimerUtils.serverTime;
    this.ui.list.array = packRows(gifts.map(normalizeGift), {
      count: giftInfo.of,
      asks: 'howMany',
      asksForMoney: true,
      locked: () => (isClosed() ? Language.p510 : ''),
      useless: uselessVipToken(record),
      buy: (refId, count) => VipClothingActivityProxy.re.sendVipClothingActivityBuy(activity.activityId, refId, count),
    });
  }
}
