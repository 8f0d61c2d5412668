import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { activityRecords } from '../activity/ActivityRecords';
import { dyCumulativeChargeCtrl } from './badges';
import { dyCumulativeChargeRef } from './tables';

/** Activities that reward what is paid while they run. */
export class DyCumulativeChargeProxy extends BaseProxy {
  static override readonly NAME: string = 'DyCumulativeChargeProxy';

  static get re(): DyCumulativeChargeProxy {
    return proxyOf(this);
  }

  private readonly records = activityRecords({
    type: CmdEnumActivityType.DyCumulativeCharge,
    tables: { goals: dyCumulativeChargeRef },
    /** What was paid, as VIP experience. */
    known: () => ({ now: 0, taken: [] as readonly number[] }),
    ask: (activityId) => this.sendDyCumulativeChargeInfo(activityId),
    badges: () => dyCumulativeChargeCtrl.path,
  });

  override onRegister(): void {
    hear(CmdCode.DyCumulativeChargeBc, this, ({ activityId, chargeVipExp: now }) =>
      this.records.keep(activityId, { now }),
    );
  }

  override clear(): void {
    this.records.clear();
  }

  getDyCumulativeChargeInfo = this.records.get.bind(this.records);

  sendDyCumulativeChargeInfo = (activityId: string): Promise<void> =>
    this.records.send(CmdCode.DyCumulativeChargeInfo, { activityId }, (record, { chargeVipExp, chargeReward }) => {
      Object.assign(record, { now: chargeVipExp, taken: chargeReward });
    });

  sendDyCumulativeChargeTakeReward = (activityId: string, refId: number): Promise<void> =>
    this.records.send(CmdCode.DyCumulativeChargeTakeReward, { activityId, refId }, (record, { chargeReward }) => {
      record.taken = [...record.taken, ...chargeReward];
    });
}
