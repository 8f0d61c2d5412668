import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { ADGodBlessProxy } from './ADGodBlessProxy';

/** Films that can still be watched, until she has looked, and steps whose rewards wait. */
export const ADGodBlessCtrl = badges({
  fnId: eOpenRefId.ADGodBless,
  on: [CmdCode.AdInfo, CmdCode.AdWatch, CmdCode.AdGetReward],
  lights: {
    [RPPathMgr.Other]: () => ADGodBlessProxy.re.hasReward(),
    [RPPathMgr.None]: () => ADGodBlessProxy.re.callsForMore,
  },
});
