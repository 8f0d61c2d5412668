import type { Clock } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';
import { findProducerCity, goodsOfCity, parsePriceHours, priceRange } from '../../TradeRules';

const refs = SilkRoadRefMgr.it;

/**
 * Percentages of a good's base price. `COST` is the purchase price. `AT_HOME` is the sale price in the town that makes
 * the good. In other towns, the sale price is `ABROAD`, plus `A_TOWN` for each town of distance.
 */
const [COST, AT_HOME, ABROAD, A_TOWN] = [90, 80, 100, 10];
/** Each day, a town's price deviates from its usual price by up to this percentage of the good's base price. */
const MAX_DEVIATION = 10;
/** Number of random values that are averaged for a base price. More of them make extreme prices rarer. */
const ROLLS = 3;

/** Today's prices of a good, calculated from the date. They are the same for all players and after a restart. */
export function pricesOf({ clock }: { readonly clock: Clock }, good: number) {
  const day = clock.dayOf();
  const cities = refs.getCityRefs();
  const home = findProducerCity(cities, good)!;
  const [low, high] = priceRange(refs.getItemRef(good)!.basePrice);
  return {
    itemId: good,
    produceRatioInfo: { cityId: home.cityId, ratio: COST },
    sellRatioInfo: cities.map(({ cityId }) => {
      const away = Math.abs(cities.findIndex((one) => one.cityId === cityId) - cities.indexOf(home));
      const usual = away === 0 ? AT_HOME : ABROAD + A_TOWN * away;
      const mood =
        Math.floor(createSeededRandom('caravan', day, good, cityId)() * (2 * MAX_DEVIATION + 1)) - MAX_DEVIATION;
      return { cityId, ratio: usual + mood };
    }),
    priceInfo: parsePriceHours(refs.getConfigRef().basePriceRefreshTime).map((hour) => {
      const roll = createSeededRandom('caravan', day, good, 'at', hour);
      const share = Array.from({ length: ROLLS }, roll).reduce((sum, one) => sum + one, 0) / ROLLS;
      return { hour, basePrice: low + Math.round(share * (high - low)) };
    }),
  };
}

export const allTradeGoodIds = (): number[] => refs.getCityRefs().flatMap(goodsOfCity);
