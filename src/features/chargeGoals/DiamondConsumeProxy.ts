import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import { type CmdDiamondConsumeInfo, CmdEnumActivityType } from '#protocol/net';
import { activityRecords } from '../activity/ActivityRecords';
import { stepState } from '../activity/StepRules';
import { diamondConsumeRewardRef } from './tables';

/** Activities that reward the diamonds that are spent while they run. */
export class DiamondConsumeProxy extends BaseProxy {
  static override readonly NAME: string = 'DiamondConsumeProxy';

  static get re(): DiamondConsumeProxy {
    return proxyOf(this);
  }

  private readonly records = activityRecords({
    type: CmdEnumActivityType.DiamondConsume,
    tables: { goals: diamondConsumeRewardRef },
    known: () => ({ now: 0, taken: [] as readonly number[] }),
    ask: (activityId) => this.sendDiamondConsumeInfo(activityId),
  });

  override onRegister(): void {
    hear(CmdCode.DiamondConsumeBc, this, ({ info }) => this.records.keep(undefined, progressOf(info)));
  }

  override clear(): void {
    this.records.clear();
  }

  getInfo = this.records.get.bind(this.records);

  /** It runs, and she didn't look at it today. */
  get isNews(): boolean {
    return this.records.ids.length > 0 && CommonProxy.re.getIsDayFirst(CommonName.DiamondConsume);
  }

  markSeen = (): void => CommonProxy.re.markDay(CommonName.DiamondConsume);

  get isReady(): boolean {
    const { goals = [], now = 0, taken = [] } = this.getInfo() ?? {};
    return goals.some(({ refId, costNum: goal }) => stepState({ refId, goal }, now, taken) === 'ready');
  }

  sendDiamondConsumeInfo = (activityId: string): Promise<void> =>
    this.records.send(CmdCode.DiamondConsumeInfo, { activityId }, (record, { info }) => {
      Object.assign(record, progressOf(info));
    });

  sendDiamondConsumeProcessReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DiamondConsumeProcessReward, { activityId, refId }, (record, { info }) => {
      Object.assign(record, progressOf(info));
    });
}

const progressOf = (info: CmdDiamondConsumeInfo | null) => ({
  now: longToNumber(info?.totalCount ?? 0),
  taken: info?.processIds ?? [],
});
