import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { goalState } from '#features/activities/activity/StepRules';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import { type CmdDiamondConsumeInfo, CmdEnumActivityType } from '#protocol/net';
import { diamondConsumeRewardRef } from './tables';

/** Activities that reward players for spending diamonds. */
export class DiamondConsumeProxy extends RecordsProxy {
  static override readonly NAME: string = 'DiamondConsumeProxy';
  declare static readonly re: DiamondConsumeProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.DiamondConsume,
    tables: { goals: diamondConsumeRewardRef },
    known: () => ({ now: 0, taken: [] as readonly number[] }),
    ask: (activityId) => this.sendDiamondConsumeInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.DiamondConsumeBc, keepProgress);
  }

  /** Whether an activity for spending diamonds is running and the player hasn't opened its view today. */
  get isNews(): boolean {
    return this.records.ids.length > 0 && CommonProxy.re.getIsDayFirst(CommonName.DiamondConsume);
  }

  markSeen = (): void => CommonProxy.re.markDay(CommonName.DiamondConsume);

  get isReady(): boolean {
    const { goals = [], now = 0, taken = [] } = this.records.get() ?? {};
    return goals.some(({ refId, costNum: goal }) => goalState({ refId, goal }, now, taken) === 'ready');
  }

  sendDiamondConsumeInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.DiamondConsumeInfo, { activityId }, keepProgress);

  sendDiamondConsumeProcessReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DiamondConsumeProcessReward, { activityId, refId }, keepProgress);
}

/** Activity that rewards spending diamonds, with its goals and the player's progress. */
export type SpendingGoals = RecordOf<DiamondConsumeProxy['records']>;

function keepProgress(record: object, { info }: { readonly info: CmdDiamondConsumeInfo | null }): void {
  if (info) Object.assign(record, { now: longToNumber(info.totalCount), taken: info.processIds });
}
