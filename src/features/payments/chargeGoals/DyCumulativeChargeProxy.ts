import { activityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { dyCumulativeChargeRef } from './tables';

/** Activities that reward what is paid while they run. */
export class DyCumulativeChargeProxy extends RecordsProxy {
  static override readonly NAME: string = 'DyCumulativeChargeProxy';
  declare static readonly re: DyCumulativeChargeProxy;

  readonly records = activityRecords({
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

  /** The answer names only what was taken now. */
  sendDyCumulativeChargeTakeReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DyCumulativeChargeTakeReward, { activityId, refId }, (record, { chargeReward }) => {
      record.chargeReward = [...record.chargeReward, ...chargeReward];
    });
}

export type ChargeGoals = RecordOf<DyCumulativeChargeProxy['records']>;
