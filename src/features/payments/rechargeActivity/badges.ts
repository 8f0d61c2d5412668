import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { DyRechargeActivityProxy } from './DyRechargeActivityProxy';

const { DailyRechargeInfo, DailyRechargeReward, DailyRechargeBc, AccRechargeInfo, AccRechargeReward } = CmdCode;
const { AccRechargeBc, SignInRechargeInfo, SignInCountReward, SignInRechargeBc } = CmdCode;

/** Messages that can change which rewards are claimable. */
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

/** Badges by activity id, below that of the offers for real money. Lit while a reward can be claimed. */
export const dyRechargeActivityCtrl = badges({
  fnId: EFnId.dyRechargeActivity,
  within: EFnId.diamondsRecharge,
  on: [...RECHARGE_ACTIVITY_MESSAGES, 'ACTIVITY_KNOWN'],
  lights: { '': () => DyRechargeActivityProxy.re.lights() },
});
