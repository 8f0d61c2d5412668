import type { List } from '#engine/ui/List';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { bestMarkets, producerOf } from '../TradeRules';

/** Where a good brings most. The towns' own news tells it, so nobody has to ask again for each cell. */
export function showMarkets(list: List, good: number): void {
  const city = producerOf(SilkRoadRefMgr.it.getCityRefs(), good);
  const prices = SilkRoadProxy.re.getCityInfo(city?.cityId ?? 0)?.itemInfo.find(({ itemId }) => itemId === good);
  list.array = prices ? bestMarkets(prices) : [];
}
