import type { List } from '#engine/ui/List';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { bestMarkets, findProducerCity } from '../TradeRules';

/** Fills `list` with the towns that pay most for a good. Uses only cached prices, without a request. */
export function showBestMarkets(list: List, good: number): void {
  const city = findProducerCity(SilkRoadRefMgr.it.getCityRefs(), good);
  const prices = SilkRoadProxy.re.getCityInfo(city?.cityId ?? 0)?.itemInfo.find(({ itemId }) => itemId === good);
  list.array = prices ? bestMarkets(prices) : [];
}
