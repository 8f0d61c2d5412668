import { exchangeRows } from '#features/activities/activity/goodsRows';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { ClothingActivityExchangeDialogUI } from '#ui/clothingActivity/ClothingActivityExchangeDialog';
import { type ClothingActivity, ClothingActivityProxy } from '../ClothingActivityProxy';
import { isSuitExchange, toClothingExchange } from '../ClothingActivityRules';
import { exchangeCounter } from '../exchangeCounter';

/** Offers single pieces and other goods of an outfit event for tokens. The main view offers the whole suit. */
export class ClothingActivityExchangeDialog extends view(
  ClothingActivityExchangeDialogUI,
  eOpenRefId.CLOTHING_ACTIVITY1,
  ActivityRecordPage,
) {
  protected readonly records = ClothingActivityProxy.re.records;

  protected override show({ activity, exchangeItem, exchanges }: ClothingActivity): void {
    this.ui.timeLine.until(activity.closeTime);
    this.ui.list.array = exchangeRows(exchanges.filter((row) => !isSuitExchange(row)).map(toClothingExchange), {
      count: exchangeCounter(exchanges.map(toClothingExchange), exchangeItem.of),
      buy: (refId, count) => ClothingActivityProxy.re.sendClothingActivityExchange(activity.activityId, refId, count),
    });
  }
}
