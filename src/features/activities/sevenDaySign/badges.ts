import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { SevenDaySignProxy } from './SevenDaySignProxy';

/** The gift of some day waits. */
export const sevenDaySignCtrl = badges({
  fnId: eOpenRefId.sevenDaySign,
  below: () => RPPathMgr.fnId2(eOpenRefId.welfare, eOpenRefId.sevenDaySign),
  on: [CmdCode.SevenDaySignInfo, CmdCode.SevenDaySign],
  lights: { '': () => SevenDaySignProxy.re.hasReward() },
});
