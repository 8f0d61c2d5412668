import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import type { RowOf } from '#data/ref/table';
import { eReceiveStatus } from '#framework/enums/views';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import { type CmdDiamondConsumeInfo, CmdEnumActivityType } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { activityTable } from '../activity/activityTable';
import { byState, stateOf } from './GoalRules';
import { diamondConsumeRewardRef } from './tables';

export type SpendingGoal = RowOf<typeof diamondConsumeRewardRef>;

/** An activity that rewards the diamonds that were spent while it runs. */
interface Spending {
  readonly goals: readonly SpendingGoal[];
  info: CmdDiamondConsumeInfo | null;
}

export class DiamondConsumeProxy extends BaseProxy {
  static override readonly NAME: string = 'DiamondConsumeProxy';

  static get re(): DiamondConsumeProxy {
    return proxyOf(this);
  }

  private readonly records: ActivityRecords<Spending> = new ActivityRecords({
    type: CmdEnumActivityType.DiamondConsume,
    make: (activity) => ({
      goals: activityTable(activity, diamondConsumeRewardRef).sort((a, b) => a.refId - b.refId),
      info: this.records.get(activity.activityId)?.info ?? null,
    }),
    ask: (activityId) => this.sendDiamondConsumeInfo(activityId),
  });

  override onRegister(): void {
    hear(CmdCode.DiamondConsumeBc, this, this.keep);
  }

  override clear(): void {
    this.records.clear();
  }

  getInfo = (): CmdDiamondConsumeInfo | null => this.records.get()?.info ?? null;
  getRewardRefs = (): readonly SpendingGoal[] => this.records.get()?.goals ?? [];
  getRewardRef = (refId: number): SpendingGoal | undefined => this.getRewardRefs().find((goal) => goal.refId === refId);

  get spent(): number {
    return longToNumber(this.getInfo()?.totalCount ?? 0);
  }

  getState(refId: number): eReceiveStatus {
    const goal = this.getRewardRef(refId);
    if (!goal) return eReceiveStatus.notReceive;
    return stateOf(refId, goal.costNum, { count: this.spent, taken: this.getInfo()?.processIds ?? [] });
  }

  /** As they are listed. */
  get sorted(): SpendingGoal[] {
    return [...this.getRewardRefs()].sort((a, b) => byState(this.getState(a.refId), this.getState(b.refId)));
  }

  /** It runs, and she didn't look at it today. */
  get isNews(): boolean {
    return this.records.ids.length > 0 && CommonProxy.re.getIsDayFirst(CommonName.DiamondConsume);
  }

  markSeen = (): void => CommonProxy.re.markDay(CommonName.DiamondConsume);

  sendDiamondConsumeInfo = (activityId: string) => request(CmdCode.DiamondConsumeInfo, { activityId }, this.keep);

  sendDiamondConsumeProcessReward = (activityId: string, refId: number) =>
    request(CmdCode.DiamondConsumeProcessReward, { activityId, refId }, this.keep);

  private readonly keep = ({ info }: { readonly info: CmdDiamondConsumeInfo | null }): void => {
    const spending = this.records.get();
    if (spending) spending.info = info;
  };
}
