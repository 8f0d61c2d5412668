import { exchangeRows } from '#features/activities/activity/goodsRows';
import { normalizeOffer } from '#features/activities/activity/RowRules';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { view } from '#framework/view/view';
import { LimitLotteryActivityExchangeDialogUI } from '#ui/limitLottery/LimitLotteryActivityExchangeDialog';
import { type LimitLottery, LimitLotteryProxy, ribbonIdOf } from '../LimitLotteryProxy';

/** Exchange of ribbons for goods. Stays available after the draws have ended, until the activity closes. */
export class LimitLotteryActivityExchangeDialog extends view(
  LimitLotteryActivityExchangeDialogUI,
  0,
  ActivityRecordPage,
) {
  protected readonly records = LimitLotteryProxy.re.records;

  protected override show(record: LimitLottery): void {
    const { activity, exchangeInfo, exchanges } = record;
    this.ui.viewRes.dataSource = ribbonIdOf(record);
    this.ui.timeLine.until(activity.closeTime);
    this.ui.list.array = exchangeRows(exchanges.map(normalizeOffer), {
      count: exchangeInfo.of,
      buy: (refId, count) => LimitLotteryProxy.re.sendLimitLotteryExchange(activity.activityId, refId, count),
    });
  }
}
