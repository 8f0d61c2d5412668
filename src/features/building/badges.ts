import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { BuildingProxy } from './BuildingProxy';

/** Matters wait for the owner of the shops. */
export const leafEventCtrl = badges({
  fnId: eOpenRefId.boxEvent,
  below: () => RPPathMgr.fnId(EFnId.industry),
  on: [CmdCode.BuildingRandomEventInfo, CmdCode.BuildingRandomEventComplete, CmdCode.BuildingRandomEventOneKey],
  lights: { [EFnId.LEAF_EVENTS]: () => BuildingProxy.re.getEventLength() > 0 },
});
