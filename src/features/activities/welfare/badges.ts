import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { WelfareProxy } from './WelfareProxy';

/** Lit until the player has claimed today's free sign-in gift. */
export const monthSignInCtrl = badges({
  fnId: eOpenRefId.welfare,
  below: () => RPPathMgr.fnId2(eOpenRefId.welfare, EFnId.monthSignIn),
  on: [CmdCode.MonthSignInInfo, CmdCode.MonthSignIn],
  lights: { '': () => WelfareProxy.re.monthSignInInfoVO?.signIn === false },
});

/** Lit while a timed gift can be claimed. */
export const giftExpressCtrl = badges({
  fnId: eOpenRefId.giftExpress,
  within: eOpenRefId.welfare,
  on: [CmdCode.GlobalTalentSignForInfo, CmdCode.GlobalTalentSignFor],
  everySecond: true,
  lights: { '': () => WelfareProxy.re.hasGift() },
});

/** Lit while today's weekend gift isn't claimed. */
export const weekendRewardCtrl = badges({
  fnId: eOpenRefId.weekendReward,
  within: eOpenRefId.welfare,
  on: [CmdCode.WeekendRewardInfo, CmdCode.WeekendRewardTake],
  lights: { '': () => WelfareProxy.re.hasWeekendReward() },
});
