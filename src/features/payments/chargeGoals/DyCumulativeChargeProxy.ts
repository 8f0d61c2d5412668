import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { dyCumulativeChargeRef } from './tables';

/** Activities that reward players for the total of their payments, measured in VIP experience. */
export class DyCumulativeChargeProxy extends RecordsProxy {
  static override readonly NAME: string = 'DyCumulativeChargeProxy';
  declare static readonly re: DyCumulativeChargeProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.DyCumulativeCharge,
    tables: { goals: dyCumulativeChargeRef },
    known: () => ({ chargeVipExp: 0, chargeReward: [] as readonly number[] }),
    ask: (activityId) => this.sendDyCumulativeChargeInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.DyCumulativeChargeBc);
  }

  sendDyCumulativeChargeInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.DyCumulativeChargeInfo, { activityId });

  /**
   * Claims the reward of a goal. The response contains only the id of this goal, so it is added to the list of claimed
   * goals.
   */
  sendDyCumulativeChargeTakeReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DyCumulativeChargeTakeReward, { activityId, refId }, (record, { chargeReward }) => {
      record.chargeReward = [...record.chargeReward, ...chargeReward];
    });
}

export type ChargeGoals = RecordOf<DyCumulativeChargeProxy['records']>;
