import { sortRows } from '#data/ref/rows';
import { exchangeRows } from '#features/activities/activity/goodsRows';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { ClothesShowExchangeUI } from '#ui/clothesShow/ClothesShowExchange';
import { type ClothesShow, ClothesShowProxy } from '../ClothesShowProxy';
import { toClothesShowExchange } from '../ClothesShowRules';

/** Exchange shop of the clothes show, where the player pays with points from the lottery. */
export class ClothesShowExchange extends view(ClothesShowExchangeUI, 0, ActivityRecordPage) {
  protected readonly records = ClothesShowProxy.re.records;

  /** Lists the goods. The player's points come from `playerInfo`, not from the item count in the bag. */
  protected override show({ activity, exchangeInfo, exchanges, playerInfo }: ClothesShow): void {
    const budget = playerInfo?.curScore ?? 0;
    const goods = exchangeRows(sortRows(exchanges).map(toClothesShowExchange), {
      count: exchangeInfo.of,
      buy: (refId, count) => ClothesShowProxy.re.sendClothesShowExchange(activity.activityId, refId, count),
    });
    this.ui.lblScore.text = StringUtil.format(Language.m4, budget);
    this.ui.list.array = goods.map((one) => ({ ...one, budget }));
  }
}
