import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { WelfareProxy } from './WelfareProxy';

/** Badge of the monthly sign-in. Lit until the player has claimed today's free gift. */
export const monthSignInCtrl = badges({
  fnId: eOpenRefId.welfare,
  below: () => RPPathMgr.fnId2(eOpenRefId.welfare, EFnId.monthSignIn),
  on: [CmdCode.MonthSignInInfo, CmdCode.MonthSignIn],
  lights: { '': () => WelfareProxy.re.monthSignInInfoVO?.signIn === false },
});

/** Badge of the timed gifts. Lit while a gift can be claimed. */
export const giftExpressCtrl = badges({
  fnId: eOpenRefId.giftExpress,
  within: eOpenRefId.welfare,
  on: [CmdCode.GlobalTalentSignForInfo, CmdCode.GlobalTalentSignFor],
  everySecond: true,
  lights: { '': () => WelfareProxy.re.hasGift() },
});

/** Badge of the weekend gifts. Lit while today's gift isn't claimed. */
export const weekendRewardCtrl = badges({
  fnId: eOpenRefId.weekendReward,
  within: eOpenRefId.welfare,
  on: [CmdCode.WeekendRewardInfo, CmdCode.WeekendRewardTake],
  lights: { '': () => WelfareProxy.re.hasWeekendReward() },
});
