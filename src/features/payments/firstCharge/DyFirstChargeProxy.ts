import { ActivityRecords } from '#features/activities/activity/ActivityRecords';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { dyFirstChargeCtrl } from './badges';
import { DyFirstChargeVO } from './DyFirstChargeVO';
import type { eFirstType } from './FirstChargeRules';

/** Activities that reward the first payments of a player. */
export class DyFirstChargeProxy extends BaseProxy {
  static override readonly NAME: string = 'DyFirstChargeProxy';
  declare static readonly re: DyFirstChargeProxy;

  readonly activityMap: ActivityRecords<DyFirstChargeVO> = new ActivityRecords({
    type: CmdEnumActivityType.FirstCharge,
    // Keep the player's progress when the activity is refreshed.
    make: (activity, before) => new DyFirstChargeVO(activity, before?.firstChargeInfos),
    ask: (activityId) => this.sendFirstChargeInfoList(activityId),
    badges: (activityId) => dyFirstChargeCtrl.path(activityId),
  });

  override onRegister(): void {
    handleBroadcast(CmdCode.DynamicFirstChargeActiveBc, this, ({ activityId, refId }) =>
      this.getDyFirstChargeVO(activityId)?.setRewardCanTake(refId),
    );
  }

  override clear(): void {
    this.activityMap.clear();
  }

  getDyFirstChargeVO = (activityId: string): DyFirstChargeVO | undefined => this.activityMap.get(activityId);

  findFirstOpenActivity = (): DyFirstChargeVO | undefined => this.activityMap.ongoing;

  sendFirstChargeInfoList = (activityId: string) =>
    request(CmdCode.DynamicFirstChargeInfoList, { activityId }, (answer) =>
      this.getDyFirstChargeVO(answer.activityId)?.firstChargeInfos.fill(answer.firstChargeInfos),
    );

  sendFirstChargeReward = (activityId: string, tier: eFirstType) =>
    request(CmdCode.DynamicFirstChargeReward, { activityId, refId: tier }, ({ refId }) =>
      this.getDyFirstChargeVO(activityId)?.setRewardTaken([refId]),
    );

  async sendFirstChargeDailyReward(activityId: string, refId: eFirstType, days: number): Promise<void> {
    await request(CmdCode.DynamicFirstChargeDailyReward, { activityId, refId, days });
    await retryRequest(() => this.sendFirstChargeInfoList(activityId));
  }
}
