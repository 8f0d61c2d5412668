import type { List } from '#engine/ui/List';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { bestMarkets, producerOf } from '../TradeRules';

/** Lists the towns that pay most for a good. Uses the loaded towns, so that list cells don't send requests. */
export function showMarkets(list: List, good: number): void {
  const city = producerOf(SilkRoadRefMgr.it.getCityRefs(), good);
  const prices = SilkRoadProxy.re.getCityInfo(city?.cityId ?? 0)?.itemInfo.find(({ itemId }) => itemId === good);
  list.array = prices ? bestMarkets(prices) : [];
}
