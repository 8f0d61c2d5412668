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

  /** Claims the reward for a goal. The response contains only the id of this goal, not of all claimed goals. */
  sendDyCumulativeChargeTakeReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DyCumulativeChargeTakeReward, { activityId, refId }, (record, { chargeReward }) => {
      record.chargeReward = [...record.chargeReward, ...chargeReward];
    });
}

/** Activity that rewards payments, with its goals and the player's progress. */
export type ChargeGoals = RecordOf<DyCumulativeChargeProxy['records']>;
