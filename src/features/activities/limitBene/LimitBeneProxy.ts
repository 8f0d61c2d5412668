import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { LimitBeneVO } from './LimitBeneVO';
import { limitBenefitsConfigRef, limitBenefitsRef, limitBenefitsTypeRef } from './tables';

/** State of the activities that sell packs with a purchase limit. Some packs unlock when other packs are sold out. */
export class LimitBeneProxy extends RecordsProxy {
  static override readonly NAME: string = 'LimitBeneProxy';
  declare static readonly re: LimitBeneProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.LimitBenefits,
    tables: { packs: limitBenefitsRef, types: limitBenefitsTypeRef, config: limitBenefitsConfigRef },
    known: () => new LimitBeneVO(),
    ask: (activityId) => this.sendLimitBenefitsInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.LimitBenefitsPurchaseBc, ({ infos }, { info }) => infos.patch(info));
  }

  getLimitBeneVO = (): LimitBeneVO | undefined => this.records.get();

  sendLimitBenefitsInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.LimitBenefitsInfo, { activityId });

  sendLimitBenefitsBuy = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.LimitBenefitsBuy, { activityId, refId, count }, ({ infos }, { info }) =>
      infos.patch(info),
    );
}
