import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { WelfareProxy } from './WelfareProxy';

/** Today isn't signed yet. */
export const monthSignInCtrl = badges({
  fnId: eOpenRefId.welfare,
  below: () => RPPathMgr.fnId2(eOpenRefId.welfare, EFnId.monthSignIn),
  on: [CmdCode.MonthSignInInfo, CmdCode.MonthSignIn],
  lights: { '': () => WelfareProxy.re.monthSignInInfoVO?.signIn === false },
});

/** A gift waits at this hour. */
export const giftExpressCtrl = badges({
  fnId: eOpenRefId.giftExpress,
  within: eOpenRefId.welfare,
  on: [CmdCode.GlobalTalentSignForInfo, CmdCode.GlobalTalentSignFor],
  everySecond: true,
  lights: { '': () => WelfareProxy.re.hasGift() },
});

/** Today's gift of the weekend waits. */
export const weekendRewardCtrl = badges({
  fnId: eOpenRefId.weekendReward,
  within: eOpenRefId.welfare,
  on: [CmdCode.WeekendRewardInfo, CmdCode.WeekendRewardTake],
  lights: { '': () => WelfareProxy.re.hasWeekendReward() },
});
