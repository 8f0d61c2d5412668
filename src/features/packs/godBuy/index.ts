import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { isGodPackOffered } from '#features/business/temple/badges';
import { TempleProxy } from '#features/business/temple/TempleProxy';
import { TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';

function isOnSale(fnId: number): boolean {
  const pack = TempleRefMgr.it.getBuyRef(TempleProxy.re.getBuyInfo()?.curRefId ?? 0);
  return pack?.functionId === fnId && isGodPackOffered(pack);
}

/** Adds the icons of the packs to the main city. The design table names the function of each icon. */
function addPackIcons(): void {
  for (const { functionId } of TempleRefMgr.it.getBuyRefs()) {
    const way = FunctionOpenRefMgr.it.getFunctionOpenRefById(functionId)?.getWayRefId;
    if (way) GetWayMgr.it.add({ [way]: 'GodBuyMain' });
    MainCityIconCustomChecker.add({ [functionId]: () => isOnSale(functionId) });
  }
}

export const godBuyFeature: Feature = {
  after: {
    // The design tables are loaded by the time of this response.
    [CmdCode.FiveGodsDirectBuyInfo]: addPackIcons,
    // The player has unlocked a god with offerings: request which pack is on sale now.
    [CmdCode.FiveGodsUnlock]: () => void TempleProxy.re.sendFiveGodsDirectBuyInfo(),
  },
};
