import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdRechargeInfo, type CmdSignInRechargeInfo } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { DynamicActivityProxy } from '../activity/DynamicActivityProxy';
import { dyRechargeActivityCtrl } from './badges';
import { DyRechargeActivityVO, KINDS, type RechargeKind } from './DyRechargeActivityVO';

const { DailyRecharge, AccRecharge, SignInRecharge } = CmdEnumActivityType;

/** The activities that reward what is paid while they run: within a day, in all, and day after day. */
export class DyRechargeActivityProxy extends BaseProxy {
  static override readonly NAME: string = 'DyRechargeActivityProxy';

  static get re(): DyRechargeActivityProxy {
    return proxyOf(this);
  }

  private readonly kinds: readonly ActivityRecords<DyRechargeActivityVO>[] = KINDS.map(
    (type) =>
      new ActivityRecords<DyRechargeActivityVO>({
        type,
        make: (activity, before) => before?.renewed(activity) ?? new DyRechargeActivityVO(activity),
        ask: (activityId) => this.requestActivityInfoByType(activityId, type),
        badges: (activityId) => dyRechargeActivityCtrl.path(activityId),
      }),
  );

  override onRegister(): void {
    const keepAll = ({ rechargeInfos }: { readonly rechargeInfos: readonly CmdRechargeInfo[] }): void => {
      for (const info of rechargeInfos) this.setRechargeInfoByActivity(info);
    };
    hear(CmdCode.DailyRechargeBc, this, keepAll);
    hear(CmdCode.AccRechargeBc, this, keepAll);
    hear(CmdCode.SignInRechargeBc, this, (message) => this.setSignInRechargeInfo(message));
  }

  override clear(): void {
    for (const records of this.kinds) records.clear();
  }

  getDyRechargeActivityVO = (activityId: string): DyRechargeActivityVO | undefined =>
    this.kinds.flatMap(({ all }) => all).find((record) => record.activityId === activityId);

  /** Those that can be played, by kind. */
  getActivitySorted = (): DyRechargeActivityVO[] =>
    this.kinds
      .flatMap(({ all }) => all)
      .filter(({ activityId }) => DynamicActivityProxy.re.activityIsOpenAndGoing(activityId));

  findFirstOpenActivity = (): DyRechargeActivityVO | undefined => this.getActivitySorted()[0];

  private setRechargeInfoByActivity(info: CmdRechargeInfo | null): void {
    const record = info && this.getDyRechargeActivityVO(info.activityId);
    if (record) record.rechargeInfo = info;
  }

  private setSignInRechargeInfo({ activityId, info }: SignedIn): void {
    const record = info && this.getDyRechargeActivityVO(activityId);
    if (record) record.signRechargeVO = info;
  }

  // Requests

  requestActivityInfoByType(activityId: string, type: RechargeKind): Promise<unknown> {
    if (type === DailyRecharge) return this.sendDailyRechargeInfo(activityId);
    return type === AccRecharge ? this.sendAccRechargeInfo(activityId) : this.sendSignInRechargeInfo(activityId);
  }

  takeReward(activityId: string, type: RechargeKind, refId: number): Promise<unknown> {
    if (type === DailyRecharge) return this.sendDailyRechargeReward(activityId, refId);
    return type === AccRecharge
      ? this.sendAccRechargeReward(activityId, refId)
      : this.sendSignInRechargeReward(activityId, refId);
  }

  sendDailyRechargeInfo = (activityId: string) =>
    request(CmdCode.DailyRechargeInfo, { activityId }, ({ rechargeInfo }) =>
      this.setRechargeInfoByActivity(rechargeInfo),
    );

  sendDailyRechargeReward = (activityId: string, refId: number) =>
    request(CmdCode.DailyRechargeReward, { activityId, refId }, () =>
      this.getDyRechargeActivityVO(activityId)?.setTaken(refId),
    );

  sendAccRechargeInfo = (activityId: string) =>
    request(CmdCode.AccRechargeInfo, { activityId }, ({ rechargeInfo }) =>
      this.setRechargeInfoByActivity(rechargeInfo),
    );

  sendAccRechargeReward = (activityId: string, refId: number) =>
    request(CmdCode.AccRechargeReward, { activityId, refId }, () =>
      this.getDyRechargeActivityVO(activityId)?.setTaken(refId),
    );

  sendSignInRechargeInfo = (activityId: string) =>
    request(CmdCode.SignInRechargeInfo, { activityId, type: SignInRecharge }, (answer) =>
      this.setSignInRechargeInfo(answer),
    );

  sendSignInRechargeReward = (activityId: string, refId: number) =>
    request(CmdCode.SignInCountReward, { activityId, type: SignInRecharge, refId }, (answer) =>
      this.setSignInRechargeInfo(answer),
    );
}

interface SignedIn {
  readonly activityId: string;
  readonly info: CmdSignInRechargeInfo | null;
}
