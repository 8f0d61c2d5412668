import { exchangeRows } from '#features/activities/activity/goodsRows';
import { RecordPage } from '#features/activities/activity/view/RecordPage';
import { view } from '#framework/view/view';
import { ClothesShowExchangeUI } from '#ui/clothesShow/ClothesShowExchange';
import { type ClothesShow, ClothesShowProxy } from '../ClothesShowProxy';
import { exchangeOf } from '../ClothesShowRules';

/** What the points of the wheel bring. */
export class ClothesShowExchange extends view(ClothesShowExchangeUI, 0, RecordPage) {
  protected readonly records = ClothesShowProxy.re.records;

  protected override show({ activity, exchangeInfo, exchanges }: ClothesShow): void {
    this.ui.list.array = exchangeRows(exchanges.map(exchangeOf), {
      count: exchangeInfo.of,
      buy: (refId, count) => ClothesShowProxy.re.sendClothesShowExchange(activity.activityId, refId, count),
    });
  }
}
