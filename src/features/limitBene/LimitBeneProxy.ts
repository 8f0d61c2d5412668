import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdLimitBenefitsVO } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { limitBeneCtrl } from './badges';
import { LimitBeneVO } from './LimitBeneVO';

/** An activity that sells packs, some of which open others. */
export class LimitBeneProxy extends BaseProxy {
  static override readonly NAME: string = 'LimitBeneProxy';

  static get re(): LimitBeneProxy {
    return proxyOf(this);
  }

  private readonly records: ActivityRecords<LimitBeneVO> = new ActivityRecords({
    type: CmdEnumActivityType.LimitBenefits,
    make: (activity, before) => new LimitBeneVO(activity, before?.bought),
    ask: (activityId) => this.sendLimitBenefitsInfo(activityId),
    badges: () => limitBeneCtrl.path,
  });

  override onRegister(): void {
    hear(CmdCode.LimitBenefitsPurchaseBc, this, ({ info }) => this.keep(info));
  }

  override clear(): void {
    this.records.clear();
  }

  getLimitBeneVO = (): LimitBeneVO | undefined => this.records.get();

  sendLimitBenefitsInfo = (activityId: string) =>
    request(CmdCode.LimitBenefitsInfo, { activityId }, ({ infos }) => {
      for (const info of infos) this.keep(info);
    });

  sendLimitBenefitsBuy = (activityId: string, refId: number, count: number) =>
    request(CmdCode.LimitBenefitsBuy, { activityId, refId, count }, ({ info }) => this.keep(info));

  private keep(info: CmdLimitBenefitsVO | null): void {
    if (info) this.getLimitBeneVO()?.setCmdLimitBenefitsVO(info);
  }
}
