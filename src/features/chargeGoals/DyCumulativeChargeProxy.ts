import type { RowOf } from '#data/ref/table';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { activityTable } from '../activity/activityTable';
import { dyCumulativeChargeCtrl } from './badges';
import { byState, stateOf } from './GoalRules';
import { dyCumulativeChargeRef } from './tables';

export type ChargeGoal = RowOf<typeof dyCumulativeChargeRef>;

/** An activity that rewards what was paid while it runs. */
interface Charge {
  /** In the order in which they were shown last. */
  readonly goals: ChargeGoal[];
  /** What was paid, as VIP experience. */
  chargeVipExp: number;
  chargeReward: readonly number[];
}

const progressOf = ({ chargeVipExp, chargeReward }: Charge) => ({ count: chargeVipExp, taken: chargeReward });

export class DyCumulativeChargeProxy extends BaseProxy {
  static override readonly NAME: string = 'DyCumulativeChargeProxy';

  static get re(): DyCumulativeChargeProxy {
    return proxyOf(this);
  }

  private readonly _activity: ActivityRecords<Charge> = new ActivityRecords({
    type: CmdEnumActivityType.DyCumulativeCharge,
    // What the server said of it holds until it says something new.
    make: (activity) => ({
      chargeVipExp: 0,
      chargeReward: [],
      ...this.getDyCumulativeChargeInfo(activity.activityId),
      goals: activityTable(activity, dyCumulativeChargeRef),
    }),
    ask: (activityId) => this.sendDyCumulativeChargeInfo(activityId),
    badges: () => dyCumulativeChargeCtrl.path,
  });

  override onRegister(): void {
    hear(CmdCode.DyCumulativeChargeBc, this, ({ activityId, chargeVipExp }) => {
      const charge = this.getDyCumulativeChargeInfo(activityId);
      if (charge) charge.chargeVipExp = chargeVipExp;
    });
  }

  override clear(): void {
    this._activity.clear();
  }

  getDyCumulativeChargeInfo = (activityId: string): Charge | undefined => this._activity.get(activityId);

  /** Those of one state stay as they stood. */
  goalsOf(activityId: string): readonly ChargeGoal[] {
    const charge = this.getDyCumulativeChargeInfo(activityId);
    if (!charge) return [];
    const state = ({ refId, vipExp }: ChargeGoal) => stateOf(refId, vipExp, progressOf(charge));
    return charge.goals.sort((a, b) => byState(state(a), state(b)));
  }

  stateOf(activityId: string, { refId, vipExp }: ChargeGoal) {
    const charge = this.getDyCumulativeChargeInfo(activityId);
    return stateOf(refId, vipExp, charge ? progressOf(charge) : { count: 0, taken: [] });
  }

  sendDyCumulativeChargeInfo = (activityId: string) =>
    request(CmdCode.DyCumulativeChargeInfo, { activityId }, ({ chargeVipExp, chargeReward }) => {
      const charge = this.getDyCumulativeChargeInfo(activityId);
      if (charge) Object.assign(charge, { chargeVipExp, chargeReward });
    });

  sendDyCumulativeChargeTakeReward = (activityId: string, refId: number) =>
    request(CmdCode.DyCumulativeChargeTakeReward, { activityId, refId }, ({ chargeReward }) => {
      const charge = this.getDyCumulativeChargeInfo(activityId);
      if (charge) charge.chargeReward = [...charge.chargeReward, ...chargeReward];
    });
}
