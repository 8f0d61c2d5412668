import { exchangeRows } from '#features/activities/activity/goodsRows';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { SevenHappyChangeDialogUI } from '#ui/carnival/SevenHappyChangeDialog';
import { normalizeCarnivalExchange } from '../CarnivalRules';
import { type CarnivalRecord, SevenHappyProxy } from '../SevenHappyProxy';

/** Dialog in which the player exchanges the carnival's tokens for goods. Available until the carnival closes. */
export class SevenHappyChangeDialog extends view(SevenHappyChangeDialogUI, eOpenRefId.sevenHappy, ActivityRecordPage) {
  protected readonly records = SevenHappyProxy.re.records;

  protected override show({ activity, exchangeInfos, exchanges }: CarnivalRecord): void {
    this.ui.timeLine.until(activity.closeTime);
    this.ui.listItem.array = exchangeRows(exchanges.map(normalizeCarnivalExchange), {
      count: exchangeInfos.of,
      buy: (refId, count) => SevenHappyProxy.re.sendCmdSevenHappyExchangeReqMsg(activity.activityId, refId, count),
    });
  }
}
