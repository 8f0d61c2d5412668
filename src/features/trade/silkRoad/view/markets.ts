import type { List } from '#engine/ui/List';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { bestMarkets, findProducerCity } from '../TradeRules';

/** Lists the towns that pay most for a good. Uses the loaded towns, so that list cells don't send requests. */
export function showBestMarkets(list: List, good: number): void {
  const city = findProducerCity(SilkRoadRefMgr.it.getCityRefs(), good);
  const prices = SilkRoadProxy.re.getCityInfo(city?.cityId ?? 0)?.itemInfo.find(({ itemId }) => itemId === good);
  list.array = prices ? bestMarkets(prices) : [];
}
