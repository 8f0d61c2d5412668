/*
 * Lists the exchange offers of the activity and sends the player's exchanges. `show` sorts and
 * normalizes the offers, and `exchangeRows` joins them with the counts from `exchangeInfos` and a
 * callback for buying. `begin` handles what doesn't depend on the offers: the times, the bag
 * button and the mark for the visit.
 */
import { CommonProxy } from '#data/player/CommonProxy';
import { sortRows } from '#data/ref/rows';
import { exchangeRows } from '#features/activities/activity/goodsRows';
import { normalizeOffer } from '#features/activities/activity/RowRules';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eITEM_TYPE } from '#framework/enums/items';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { ScrollsShopViewUI } from '#ui/spring/ScrollsShopView';
import { SpringVisitKeys } from '../badges';
import { SpringProxy, type SpringRecord } from '../SpringProxy';
import { showScrollTimes } from './scrollTimes';

/** Shop in which the player exchanges surplus words of the festival scrolls for other items. */
export class ScrollsShopView extends view(ScrollsShopViewUI, 0, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;

  protected override begin(record: SpringRecord): void {
    const { btnBag } = this.ui;
    showScrollTimes(this.ui, record);
    btnBag.clickHandler = () => pushView(btnBag, 'BagView1', eITEM_TYPE.dyActivityItem);
    // Marked on opening, whether or not the player then exchanges anything.
    CommonProxy.re.markDay(SpringVisitKeys.shop);
  }

  protected override show({ activity, exchangeInfos, exchanges }: SpringRecord): void {
    const goods = exchangeRows(sortRows(exchanges).map(normalizeOffer), {
      count: exchangeInfos.of,
      // A row supplies just the id of its offer; the activity id comes from the record that was
      // drawn.
      buy: (refId) => SpringProxy.re.sendSpringFestivalExchange(activity.activityId, refId),
    });
    this.ui.list.array = goods.map((one) => ({ ...one, calls: true, isSingle: true }));
  }
}
