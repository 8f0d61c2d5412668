import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { SevenDaySignProxy } from './SevenDaySignProxy';

/** Badge of the seven-day sign-in. Lit while a gift can be claimed. */
export const sevenDaySignCtrl = badges({
  fnId: eOpenRefId.sevenDaySign,
  within: eOpenRefId.welfare,
  on: [CmdCode.SevenDaySignInfo, CmdCode.SevenDaySign],
  lights: { '': () => SevenDaySignProxy.re.hasReward() },
});
