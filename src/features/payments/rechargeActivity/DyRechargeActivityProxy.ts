import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdRechargeInfo, type CmdSignInRechargeInfo } from '#protocol/net';
import { dyRechargeActivityCtrl } from './badges';
import { DyRechargeActivityVO, RECHARGE_ACTIVITY_TYPES } from './DyRechargeActivityVO';
import { accRechargeGiftRef, dailyRechargeGiftRef, signInRechargeCountRef } from './tables';

const { DailyRecharge, AccRecharge, SignInRecharge } = CmdEnumActivityType;

/** Activities that reward payments: for the amount paid within a day or in total, or for paying on consecutive days. */
export class DyRechargeActivityProxy extends BaseProxy {
  static override readonly NAME: string = 'DyRechargeActivityProxy';
  declare static readonly re: DyRechargeActivityProxy;

  private readonly kinds = RECHARGE_ACTIVITY_TYPES.map((type) =>
    createActivityRecords({
      type,
      tables: { daily: dailyRechargeGiftRef, total: accRechargeGiftRef, inARow: signInRechargeCountRef },
      known: () => new DyRechargeActivityVO(),
      ask: (activityId) => this.requestActivityInfoByType(activityId, type),
      badges: (activityId) => dyRechargeActivityCtrl.path(activityId),
    }),
  );

  override onRegister(): void {
    const keepAll = ({ rechargeInfos }: { readonly rechargeInfos: readonly CmdRechargeInfo[] }): void => {
      for (const info of rechargeInfos) this.setRechargeInfoByActivity(info);
    };
    handleBroadcast(CmdCode.DailyRechargeBc, this, keepAll);
    handleBroadcast(CmdCode.AccRechargeBc, this, keepAll);
    handleBroadcast(CmdCode.SignInRechargeBc, this, this.setSignInRechargeInfo);
  }

  override clear(): void {
    for (const records of this.kinds) records.clear();
  }

  getDyRechargeActivityVO = (activityId: string): DyRechargeActivityVO | undefined =>
    this.kinds.flatMap((records) => records.get(activityId) ?? [])[0];

  /** Running activities in display order. Leaves out activities that have ended but still hand out rewards. */
  getActivitySorted = (): DyRechargeActivityVO[] =>
    this.kinds
      .flatMap(({ all }) => all)
      .filter(({ activityId }) => DynamicActivityProxy.re.activityIsOpenAndGoing(activityId));

  findFirstOpenActivity = (): DyRechargeActivityVO | undefined => this.getActivitySorted()[0];

  /** Whether each activity's badge is lit, by activity id. */
  lights = (): Record<string, boolean> =>
    Object.assign({}, ...this.kinds.map((records) => records.lights((one) => one.hasRedPoint())));

  private updateProgress(activityId: string, now: number, taken: readonly number[]): void {
    for (const records of this.kinds) if (records.ids.includes(activityId)) records.keep(activityId, { now, taken });
  }

  private setRechargeInfoByActivity(info: CmdRechargeInfo | null): void {
    if (info) this.updateProgress(info.activityId, longToNumber(info.count), info.rewardIds);
  }

  private setSignInRechargeInfo({ activityId, info }: SignedIn): void {
    if (info) this.updateProgress(activityId, info.continuityDays, info.rewardedCountIds);
  }

  requestActivityInfoByType(activityId: string, type: CmdEnumActivityType): Promise<unknown> {
    if (type === DailyRecharge) return this.sendDailyRechargeInfo(activityId);
    return type === AccRecharge ? this.sendAccRechargeInfo(activityId) : this.sendSignInRechargeInfo(activityId);
  }

  takeReward({ activityId, activityType }: DyRechargeActivityVO, refId: number): Promise<unknown> {
    if (activityType === DailyRecharge) return this.sendDailyRechargeReward(activityId, refId);
    return activityType === AccRecharge
      ? this.sendAccRechargeReward(activityId, refId)
      : this.sendSignInRechargeReward(activityId, refId);
  }
  sendDailyRechargeInfo = (activityId: string) =>
    request(CmdCode.DailyRechargeInfo, { activityId }, ({ rechargeInfo }) =>
      this.setRechargeInfoByActivity(rechargeInfo),
    );

  sendAccRechargeInfo = (activityId: string) =>
    request(CmdCode.AccRechargeInfo, { activityId }, ({ rechargeInfo }) =>
      this.setRechargeInfoByActivity(rechargeInfo),
    );

  sendSignInRechargeInfo = (activityId: string) =>
    request(CmdCode.SignInRechargeInfo, { activityId, type: SignInRecharge }, (answer) =>
      this.setSignInRechargeInfo(answer),
    );

  sendDailyRechargeReward = (activityId: string, refId: number) =>
    request(CmdCode.DailyRechargeReward, { activityId, refId }, () => this.setTaken(activityId, refId));

  sendAccRechargeReward = (activityId: string, refId: number) =>
    request(CmdCode.AccRechargeReward, { activityId, refId }, () => this.setTaken(activityId, refId));

  sendSignInRechargeReward = (activityId: string, refId: number) =>
    request(CmdCode.SignInCountReward, { activityId, type: SignInRecharge, refId }, (answer) =>
      this.setSignInRechargeInfo(answer),
    );

  private setTaken(activityId: string, refId: number): void {
    const { now = 0, taken = [] } = this.getDyRechargeActivityVO(activityId) ?? {};
    this.updateProgress(activityId, now, [...taken, refId]);
  }
}

interface SignedIn {
  readonly activityId: string;
  readonly info: CmdSignInRechargeInfo | null;
}
