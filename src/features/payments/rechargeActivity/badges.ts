import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { DyRechargeActivityProxy } from './DyRechargeActivityProxy';

const { DailyRechargeInfo, DailyRechargeReward, DailyRechargeBc, AccRechargeInfo, AccRechargeReward } = CmdCode;
const { AccRechargeBc, SignInRechargeInfo, SignInCountReward, SignInRechargeBc } = CmdCode;

/** Server messages that can change which rewards of the payment activities are claimable. */
export const RECHARGE_ACTIVITY_MESSAGES = [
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

/** Badges of the activities that reward payments, lit while a reward can be claimed. Also light the shop's badge. */
export const dyRechargeActivityCtrl = badges({
  fnId: EFnId.dyRechargeActivity,
  within: EFnId.diamondsRecharge,
  on: [...RECHARGE_ACTIVITY_MESSAGES, 'ACTIVITY_KNOWN'],
  lights: { '': () => DyRechargeActivityProxy.re.lights() },
});
