import { exchangeRows } from '#features/activities/activity/goodsRows';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { view } from '#framework/view/view';
import { VipClothingActivityExchangeDialogUI } from '#ui/vipClothingActivity/VipClothingActivityExchangeDialog';
import { VipClothingActivityProxy, type VipClothingRecord } from '../VipClothingActivityProxy';

/** Exchanges tokens for single pieces that belong to no suit, even after the play phase. */
export class VipClothingActivityExchangeDialog extends view(
  VipClothingActivityExchangeDialogUI,
  0,
  ActivityRecordPage,
) {
  protected readonly records = VipClothingActivityProxy.re.records;

  protected override show({ activity, pieces, rewardInfo }: VipClothingRecord): void {
    const { lbDesc, list, timeLine } = this.ui;
    lbDesc.text = activity.headTitleDesc;
    timeLine.until(activity.closeTime);
    const singles = pieces.filter(({ suitId }) => suitId <= 0);
    list.array = exchangeRows(
      singles.map(({ cost: price, count: most, ...row }) => ({ ...row, price, most })),
      {
        count: rewardInfo.of,
        buy: (refId, count) =>
          VipClothingActivityProxy.re.sendVipClothingActivityExchange(activity.activityId, refId, count),
      },
    );
  }
}
