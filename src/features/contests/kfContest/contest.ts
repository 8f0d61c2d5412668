import type { RowOf } from '#data/ref/table';
import { Counts } from '#features/activities/activity/Counts';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import type { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import type { rankStageRef } from '#features/contests/rankContest/tables';
import type { ServerStanding } from './KfContestRules';
import type { kfRankActivityConfigRef, kfRankActivityGiftRef, kfRankActivityRef } from './tables';

/** The two boards of a contest: of players and their servers, or of guilds and the members of hers. */
export type Kind = 1 | 2;
export const KINDS: readonly Kind[] = [1, 2];

/** The screens of a contest. */
export interface ContestViews {
  readonly detail: 'KFChallengeRankDetailView' | 'KFChallengeRankGuildDetailView';
  readonly rank: 'KFChallengeRankRankView' | 'KFChallengeRankRankGuildView';
  readonly gift: 'KFChallengeRankGiftView' | 'KFChallengeRankGiftGuildView';
  readonly shop: 'KFChallengeRankShopView' | 'KFChallengeRankGuildShopView';
}

export interface Board {
  readonly of: 'people' | 'servers' | 'guilds';
  /** The best first. */
  readonly rows: readonly (CommonRankVO | ServerStanding)[];
  /** Hers, or that of her server or guild; 0 or less for none. */
  readonly place: number;
  readonly score: number;
  /** The most that she ever had of what is compared, where the contest tells it. */
  readonly best?: number;
}

/** What the server told of a contest. */
export const nothingKnown = (first: Board['of'], second: Board['of']) => ({
  /** Who leads, with what she wears. */
  top: null as CommonRankVO | null,
  serverIds: [] as readonly number[],
  boards: { 1: empty(first), 2: empty(second) } as Readonly<Record<Kind, Board>>,
  /** Her own score, whoever competes. */
  score: 0,
  /** What her places brought is hers. */
  paid: { 1: false, 2: false } as Readonly<Record<Kind, boolean>>,
  bought: new Counts('giftId', 'buyCount'),
});

const empty = (of: Board['of']): Board => ({ of, rows: [], place: 0, score: 0 });

/** A row of rewards, in one of their groups. */
export interface RewardRow {
  readonly group: number;
  readonly rank: string;
  readonly reward: string;
  readonly designation?: string;
  /** Where guilds compete, the first pair is for the president, and this for everybody else. */
  readonly reward1?: string;
  readonly designation1?: string;
}

/** A contest, as its views see it. */
export interface Contest extends ReturnType<typeof nothingKnown> {
  readonly activity: DynamicActivityVO;
  readonly isKnown: boolean;
  readonly configs: readonly RowOf<typeof kfRankActivityConfigRef>[];
  readonly faces: readonly RowOf<typeof kfRankActivityRef>[];
  /** What the places on the first board win, and on the second. */
  readonly rewards: readonly RewardRow[];
  readonly otherRewards: readonly RewardRow[];
  readonly gifts: readonly RowOf<typeof kfRankActivityGiftRef>[];
  readonly stages: readonly RowOf<typeof rankStageRef>[];
}
