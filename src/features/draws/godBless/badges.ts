import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { ADGodBlessProxy } from './ADGodBlessProxy';

/** Badges of the rewarded videos. `Other`: extra reward available. `None`: videos left, and view not opened yet. */
export const ADGodBlessCtrl = badges({
  fnId: eOpenRefId.ADGodBless,
  on: [CmdCode.AdInfo, CmdCode.AdWatch, CmdCode.AdGetReward],
  lights: {
    [RPPathMgr.Other]: () => ADGodBlessProxy.re.hasReward(),
    [RPPathMgr.None]: () => ADGodBlessProxy.re.callsForMore,
  },
});
