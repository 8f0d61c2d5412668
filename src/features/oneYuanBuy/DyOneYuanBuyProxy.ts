import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { dyOneYuanBuyCtrl } from './badges';
import { DyOneYuanBuyVO } from './DyOneYuanBuyVO';

/** Activities that sell packs from one yuan on. */
export class DyOneYuanBuyProxy extends BaseProxy {
  static override readonly NAME: string = 'DyOneYuanBuyProxy';

  static get re(): DyOneYuanBuyProxy {
    return proxyOf(this);
  }

  readonly activityMap: ActivityRecords<DyOneYuanBuyVO> = new ActivityRecords({
    type: CmdEnumActivityType.OneYuanBuyActivity,
    make: (activity, before) => new DyOneYuanBuyVO(activity, before?.infoList),
    ask: (activityId) => this.requestOneYuanBuyInfoList(activityId),
    badges: (activityId) => dyOneYuanBuyCtrl.path(activityId),
  });

  override onRegister(): void {
    hear(CmdCode.DynamicOneYuanBuyRewardBc, this, ({ activityId, refId }) =>
      this.getDyOneYuanBuyVO(activityId)?.setRewardTaken(refId),
    );
  }

  override clear(): void {
    this.activityMap.clear();
  }

  getDyOneYuanBuyVO = (activityId: string): DyOneYuanBuyVO | undefined => this.activityMap.get(activityId);

  findFirstOpenActivity = (): DyOneYuanBuyVO | undefined => this.activityMap.ongoing;

  requestOneYuanBuyInfoList = (activityId: string) =>
    request(CmdCode.DynamicOneYuanBuyInfoList, { activityId }, ({ oneYuanBuyInfos }) => {
      const record = this.getDyOneYuanBuyVO(activityId);
      if (record) record.infoList = oneYuanBuyInfos;
    });

  /** Of a free pack. Those for money come by themselves. */
  requestOneYuanBuyReward = (activityId: string, refId: number) =>
    request(CmdCode.DynamicOneYuanBuyReward, { activityId, refId }, () =>
      this.getDyOneYuanBuyVO(activityId)?.setRewardTaken([refId]),
    );
}
