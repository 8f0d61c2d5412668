import type { RowOf } from '#data/ref/table';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import type { CmdDyLimitRewardActivityVO, CmdRankType } from '#protocol/net';
import { eLimitRewardState, LIMIT_REWARD_RANK_TYPES, limitRewardState } from './LimitRewardRules';
import type { dyLimitRewardActivityGiftRef, dyLimitRewardActivityTypeRef } from './tables';

/** Reward of a limited-time activity with its current state, for display. */
export interface DyLimitTimeActivityRewardVO {
  readonly activityId: string;
  readonly name: string;
  readonly progress: number;
  readonly row: RowOf<typeof dyLimitRewardActivityGiftRef>;
  readonly state: eLimitRewardState;
}

/** Limited-time activity that rewards one kind of progress, such as login days, with the player's progress. */
export class DyLimitTimeActivityVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly types: readonly RowOf<typeof dyLimitRewardActivityTypeRef>[];
  declare readonly giftRefs: readonly RowOf<typeof dyLimitRewardActivityGiftRef>[];
  progress = 0;
  receivedGiftRefId: readonly number[] = [];
  /**
   * Highest power or income that the player has reached, if the activity rewards the growth of this value; otherwise
   * empty.
   */
  extInfo = '';

  get activityId(): string {
    return this.activity.activityId;
  }

  get typeRef(): RowOf<typeof dyLimitRewardActivityTypeRef> | undefined {
    return this.types[0];
  }

  update({ progress, receivedGiftRefId, extInfo }: CmdDyLimitRewardActivityVO): void {
    this.progress = Math.max(0, longToNumber(progress));
    this.receivedGiftRefId = receivedGiftRefId;
    this.extInfo = extInfo;
  }

  get kind(): number {
    return this.typeRef?.refId ?? 0;
  }

  get bg(): string {
    return this.typeRef ? PathUtil.getLimitActivity(this.typeRef.bg) : '';
  }

  /** Type of the ranking by progress in this activity; undefined if there is no such ranking. */
  get rankType(): CmdRankType | undefined {
    return LIMIT_REWARD_RANK_TYPES[this.kind];
  }

  /** Rewards in display order: claimable rewards first, claimed rewards last. */
  get rewards(): DyLimitTimeActivityRewardVO[] {
    const { activityId, progress, receivedGiftRefId, typeRef } = this;
    return this.giftRefs
      .map((row) => {
        const state = limitRewardState(row, progress, receivedGiftRefId);
        return { activityId, name: typeRef?.name ?? '', progress, row, state };
      })
      .sort((a, b) => a.state - b.state || a.row.target - b.row.target);
  }

  get hasReward(): boolean {
    return this.rewards.some(({ state }) => state === eLimitRewardState.ready);
  }

  get isDone(): boolean {
    return this.rewards.every(({ state }) => state === eLimitRewardState.done);
  }
}
