import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { isOffered } from '#features/business/temple/badges';
import { TempleProxy } from '#features/business/temple/TempleProxy';
import { TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';

function isOnSale(fnId: number): boolean {
  const pack = TempleRefMgr.it.getBuyRef(TempleProxy.re.getBuyInfo()?.curRefId ?? 0);
  return pack?.functionId === fnId && isOffered(pack);
}

/** Each pack has an icon of its own, which its table names. */
function placeIcons(): void {
  for (const { functionId } of TempleRefMgr.it.getBuyRefs()) {
    const way = FunctionOpenRefMgr.it.getFunctionOpenRefById(functionId)?.getWayRefId;
    if (way) GetWayMgr.it.add({ [way]: 'GodBuyMain' });
    MainCityIconCustomChecker.add({ [functionId]: () => isOnSale(functionId) });
  }
}

export const godBuyFeature: Feature = {
  after: {
    // Its tables are there with the first answer.
    [CmdCode.FiveGodsDirectBuyInfo]: placeIcons,
    // Who has called a god needs no pack that brings her.
    [CmdCode.FiveGodsUnlock]: () => void TempleProxy.re.sendFiveGodsDirectBuyInfo(),
  },
};
