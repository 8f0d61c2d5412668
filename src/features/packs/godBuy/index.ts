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

/** Adds an icon in the main city and a navigation target for each pack that unlocks a god. */
function addPackIcons(): void {
  for (const { functionId } of TempleRefMgr.it.getBuyRefs()) {
    const way = FunctionOpenRefMgr.it.getFunctionOpenRefById(functionId)?.getWayRefId;
    if (way) GetWayMgr.it.add({ [way]: 'GodBuyMain' });
    MainCityIconCustomChecker.add({ [functionId]: () => isOnSale(functionId) });
  }
}

/** Packs for real money that unlock a god of the temple. */
export const godBuyFeature: Feature = {
  after: {
    // Adds the packs' icons to the main city after this response, because the design tables are loaded by then.
    [CmdCode.FiveGodsDirectBuyInfo]: addPackIcons,
    // Refresh the pack on sale: the player may have used incense to unlock the god that the current pack sells.
    [CmdCode.FiveGodsUnlock]: () => void TempleProxy.re.sendFiveGodsDirectBuyInfo(),
  },
};
