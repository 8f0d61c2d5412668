import { parseRewards } from '#data/item/rewardText';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { Day, Hour } from '#framework/constants';
import { arenaPartitionRef, arenaRankRef, arenaRankRewardRef } from './tables';

export type ArenaPartitionRef = RowOf<typeof arenaPartitionRef>;
export type ArenaRankRewardRef = RowOf<typeof arenaRankRewardRef>;

/** Value of `rank` for players without a rank. */
export const UNRANKED = 9_999_999;
/** Maximum number of fast challenges (won without a battle) in one request. */
export const MAX_FAST_CHALLENGES = 5;
/** Avatar ids of the generated opponents, one for each profession. */
export const ARENA_OPPONENT_AVATARS = Array.from({ length: 20 }, (_, i) => 120_101 + i);
/** Maximum time for which a player earns arena coins after the last claim. */
export const MAX_ARENA_INCOME_TIME = Day;

/** Finds the range of ranks (gallery, `ref`) that contains a rank, and the rank's position in it (`layer`, from 1). */
export function layerNumber(rank: number): { readonly layer: number; readonly ref: ArenaPartitionRef } | undefined {
  const ref = rows(arenaPartitionRef).find((row) => row.rankUpperLimit <= rank && rank <= row.rankLowLimit);
  return ref && { layer: rank - ref.rankUpperLimit + 1, ref };
}

/** Maximum number of galleries in the arena's main view. */
const MAX_GALLERIES = 8;

/** Selects the arena galleries (ranges of ranks) to show: the highest, and those around the player's (`own`). */
export function visibleGalleries<R>(all: readonly R[], own: R | undefined): readonly R[] {
  if (all.length <= MAX_GALLERIES) return all;
  const first = all.indexOf(own as R) - MAX_GALLERIES / 2;
  const from = Math.max(1, Math.min(first, all.length - MAX_GALLERIES + 1));
  return [all[0]!, ...all.slice(from, from + MAX_GALLERIES - 1)];
}

/** Rank whose income a player earns. Unranked players earn as much as the player at the last rank. */
export const maxRank = (rank: number): number => Math.min(rank, rows(arenaRankRef).at(-1)?.rank ?? 0);

/** Number of arena coins that a player with this rank earns per hour. */
export const hourlyCoins = (rank: number): number =>
  parseRewards(rows(arenaRankRef).get(maxRank(rank))?.minRwd)[0]?.count ?? 0;

/** Selects the version of a weekly reward, by server age in days. A version is identified by its `serverOpenDays`. */
export function weeklyRewardVersion(refId: number, days: number): number {
  const ages = rows(arenaRankRewardRef)
    .by('refId', refId)
    .map(({ serverOpenDays }) => serverOpenDays);
  const reached = ages.filter((age) => age <= days);
  return reached.length > 0 ? Math.max(...reached) : Math.min(...ages);
}

/** Weekly arena rewards for a server that has been open for `days` days, best ranks first. */
export const weeklyRewards = (days: number): ArenaRankRewardRef[] =>
  rows(arenaRankRewardRef)
    .filter(({ refId, serverOpenDays }) => serverOpenDays === weeklyRewardVersion(refId, days))
    .sort((a, b) => a.sort - b.sort);

/** Unclaimed arena coins of a player. */
export interface ArenaPurse {
  readonly coins: number;
  /** `coins` includes the income up to this time. `accrueCoins` adds later income. */
  readonly countedAt: number;
  /** Time when the player last claimed the coins. */
  readonly takenAt: number;
}

/** Adds the coins earned at `rank` since `countedAt`. Fractions of a coin are carried over to the next call. */
export function accrueCoins(purse: ArenaPurse, rank: number, now: number): ArenaPurse {
  const income = hourlyCoins(rank);
  const until = Math.min(now, purse.takenAt + MAX_ARENA_INCOME_TIME);
  const come = Math.max(0, Math.floor((income * (until - purse.countedAt)) / Hour));
  if (come === 0) return purse;
  return { ...purse, coins: purse.coins + come, countedAt: purse.countedAt + Math.ceil((come * Hour) / income) };
}
