import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { SevenDaySignProxy } from './SevenDaySignProxy';

/** Lit while a gift of the seven-day sign-in can be claimed. */
export const sevenDaySignCtrl = badges({
  fnId: eOpenRefId.sevenDaySign,
  within: eOpenRefId.welfare,
  on: [CmdCode.SevenDaySignInfo, CmdCode.SevenDaySign],
  lights: { '': () => SevenDaySignProxy.re.hasReward() },
});
