import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { DyRechargeActivityProxy } from './DyRechargeActivityProxy';

const { DailyRechargeInfo, DailyRechargeReward, DailyRechargeBc, AccRechargeInfo, AccRechargeReward } = CmdCode;
const { AccRechargeBc, SignInRechargeInfo, SignInCountReward, SignInRechargeBc } = CmdCode;

/** Whatever changes what can be claimed. */
export const RECHARGE_NEWS = [
  DailyRechargeInfo,
  DailyRechargeReward,
  DailyRechargeBc,
  AccRechargeInfo,
  AccRechargeReward,
  AccRechargeBc,
  SignInRechargeInfo,
  SignInCountReward,
  SignInRechargeBc,
] as const;

/** By activity: a goal was reached and has not been claimed. They hang below what is sold for real money. */
export const dyRechargeActivityCtrl = badges({
  fnId: EFnId.dyRechargeActivity,
  within: EFnId.diamondsRecharge,
  on: [...RECHARGE_NEWS, 'ACTIVITY_KNOWN'],
  lights: { '': () => DyRechargeActivityProxy.re.lights() },
});
