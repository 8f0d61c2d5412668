import type { RowOf } from '#data/ref/table';
import { CountsById } from '#features/activities/activity/CountsById';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import type { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import type { rankStageRef } from '#features/contests/rankContest/tables';
import type { ServerStanding } from './KfContestRules';
import type { kfRankActivityConfigRef, kfRankActivityGiftRef, kfRankActivityRef } from './tables';

/** Ranking of a cross-server contest. 1: players or guilds. 2: servers, or members of the player's guild. */
export type BoardKind = 1 | 2;
/** Numbers of a cross-server contest's two rankings, explained at `BoardKind`. */
export const BOARD_KINDS: readonly BoardKind[] = [1, 2];

/** Names of the views that show a contest. Contests between guilds have their own views. */
export interface ContestViews {
  readonly detail: 'KFChallengeRankDetailView' | 'KFChallengeRankGuildDetailView';
  readonly rank: 'KFChallengeRankRankView' | 'KFChallengeRankRankGuildView';
  readonly gift: 'KFChallengeRankGiftView' | 'KFChallengeRankGiftGuildView';
  readonly shop: 'KFChallengeRankShopView' | 'KFChallengeRankGuildShopView';
}

/** Ranking of a cross-server contest. `of` is the kind of competitors. */
export interface ContestBoard {
  readonly of: 'people' | 'servers' | 'guilds';
  /** Sorted by rank. */
  readonly rows: readonly (CommonRankVO | ServerStanding)[];
  /** Rank of the player, or of the player's server or guild. 0 or less if unranked. */
  readonly place: number;
  readonly score: number;
  /** Best score ever of the player or the player's server. Undefined if the server doesn't send it. */
  readonly best?: number;
}

/** Initial state of a contest, before the first response. `first` and `second` define what its two rankings compare. */
export const emptyContest = (first: ContestBoard['of'], second: ContestBoard['of']) => ({
  /** Leader of the first ranking, including the leader's outfit. Null if there is no leader yet. */
  top: null as CommonRankVO | null,
  serverIds: [] as readonly number[],
  boards: { 1: empty(first), 2: empty(second) } as Readonly<Record<BoardKind, ContestBoard>>,
  /** The player's own score, even if the contest compares guilds. */
  score: 0,
  /** Whether the player has claimed the rank reward of each ranking. */
  paid: { 1: false, 2: false } as Readonly<Record<BoardKind, boolean>>,
  bought: new CountsById('giftId', 'buyCount'),
});

const empty = (of: ContestBoard['of']): ContestBoard => ({ of, rows: [], place: 0, score: 0 });

/** Rewards for a range of ranks. Only rows whose `group` matches the active configuration are used. */
export interface ContestRewardRow {
  readonly group: number;
  readonly rank: string;
  readonly reward: string;
  readonly designation?: string;
  /** Rewards of ordinary members in guild contests, where `reward` and `designation` are for the president. */
  readonly reward1?: string;
  readonly designation1?: string;
}

/** A cross-server contest: its state, and the rows of its design tables. */
export interface KfContest extends ReturnType<typeof emptyContest> {
  readonly activity: DynamicActivityVO;
  readonly isKnown: boolean;
  readonly configs: readonly RowOf<typeof kfRankActivityConfigRef>[];
  readonly faces: readonly RowOf<typeof kfRankActivityRef>[];
  /** Rank rewards of ranking 1 (players or guilds). `otherRewards` are for ranking 2 (servers or guild members). */
  readonly rewards: readonly ContestRewardRow[];
  readonly otherRewards: readonly ContestRewardRow[];
  readonly gifts: readonly RowOf<typeof kfRankActivityGiftRef>[];
  readonly stages: readonly RowOf<typeof rankStageRef>[];
}
