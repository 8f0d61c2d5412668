import type { RowOf } from '#data/ref/table';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import type { CmdDyLimitRewardActivityVO, CmdRankType } from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { eLimitRewardState, RANK_OF_KIND, tierState } from './LimitRewardRules';
import { dyLimitRewardActivityGiftRef, dyLimitRewardActivityTypeRef } from './tables';

/** A reward of such an activity, as the player sees it. */
export interface DyLimitTimeActivityRewardVO {
  readonly activityId: string;
  readonly name: string;
  readonly progress: number;
  readonly row: RowOf<typeof dyLimitRewardActivityGiftRef>;
  readonly state: eLimitRewardState;
}

interface Progress {
  readonly progress: CmdDyLimitRewardActivityVO['progress'];
  readonly receivedGiftRefId: readonly number[];
  readonly extInfo: string;
}

/** An activity that counts one thing for some days, and how far she came. */
export class DyLimitTimeActivityVO {
  readonly activityId: string;
  readonly typeRef: RowOf<typeof dyLimitRewardActivityTypeRef> | undefined;
  readonly giftRefs: readonly RowOf<typeof dyLimitRewardActivityGiftRef>[];
  progress = 0;
  receivedGiftRefId: readonly number[] = [];
  /** The most that she ever had of it, where growth counts. */
  extInfo = '';

  constructor(activity: DynamicActivityVO, before?: DyLimitTimeActivityVO) {
    this.activityId = activity.activityId;
    this.typeRef = activityTable(activity, dyLimitRewardActivityTypeRef)[0];
    this.giftRefs = activityTable(activity, dyLimitRewardActivityGiftRef);
    if (before) this.update(before);
  }

  update({ progress, receivedGiftRefId, extInfo }: Progress): void {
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

  /** Nothing for a kind without a board. */
  get rankType(): CmdRankType | undefined {
    return RANK_OF_KIND[this.kind];
  }

  /** What can be claimed comes first, what was claimed last. */
  get rewards(): DyLimitTimeActivityRewardVO[] {
    const { activityId, progress, receivedGiftRefId, typeRef } = this;
    return this.giftRefs
      .map((row) => {
        const state = tierState(row, progress, receivedGiftRefId);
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
