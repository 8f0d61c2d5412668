import { isOffered } from '#features/business/temple/badges';
import { TempleProxy } from '#features/business/temple/TempleProxy';
import { TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import type { Feature } from '#platform/Feature';

/** Each pack has an icon of its own. */
const ICONS = [5141, 5142];

function isOnSale(fnId: number): boolean {
  const pack = TempleRefMgr.it.getBuyRef(TempleProxy.re.getBuyInfo()?.curRefId ?? 0);
  return pack?.functionId === fnId && isOffered(pack);
}

export const godBuyFeature: Feature = {
  ways: Object.fromEntries(ICONS.map((fnId) => [fnId, 'GodBuyMain'])),
  plug() {
    MainCityIconCustomChecker.add(Object.fromEntries(ICONS.map((fnId) => [fnId, () => isOnSale(fnId)])));
  },
};
