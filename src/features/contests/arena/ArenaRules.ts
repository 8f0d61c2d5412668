import { parseRewards } from '#data/item/rewardText';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { Day, Hour } from '#framework/constants';
import { arenaPartitionRef, arenaRankRef, arenaRankRewardRef } from './tables';

export type ArenaPartitionRef = RowOf<typeof arenaPartitionRef>;
export type ArenaRankRewardRef = RowOf<typeof arenaRankRewardRef>;

/** Rank value of a player without a rank. */
export const UNRANKED = 9_999_999;
/** Maximum number of fast challenges in one request. */
export const MAX_FAST_CHALLENGES = 5;
/** Avatar ids of the generated opponents, one for each profession. */
export const GUEST_AVATARS = Array.from({ length: 20 }, (_, i) => 120_101 + i);
/** Time after the last claim at which a player stops earning coins. */
export const MAX_INCOME_TIME = Day;

/** Gallery of a rank and the seat number in it; undefined for ranks outside the galleries. */
export function layerNumber(rank: number): { readonly layer: number; readonly ref: ArenaPartitionRef } | undefined {
  const ref = rows(arenaPartitionRef).find((row) => row.rankUpperLimit <= rank && rank <= row.rankLowLimit);
  return ref && { layer: rank - ref.rankUpperLimit + 1, ref };
}

/** Number of galleries that fit into the view. */
const MAX_GALLERIES = 8;

/** Selects the galleries to show: the highest one and those around `own`. */
export function visibleGalleries<R>(all: readonly R[], own: R | undefined): readonly R[] {
  if (all.length <= MAX_GALLERIES) return all;
  const first = all.indexOf(own as R) - MAX_GALLERIES / 2;
  const from = Math.max(1, Math.min(first, all.length - MAX_GALLERIES + 1));
  return [all[0]!, ...all.slice(from, from + MAX_GALLERIES - 1)];
}

/** Limits a rank to the last one with an income in `arenaRankRef`. */
export const maxRank = (rank: number): number => Math.min(rank, rows(arenaRankRef).at(-1)?.rank ?? 0);

/** Coins that a rank earns per hour. */
export const hourlyCoins = (rank: number): number =>
  parseRewards(rows(arenaRankRef).get(maxRank(rank))?.minRwd)[0]?.count ?? 0;

/** Newest version of a weekly reward (its `serverOpenDays`) for a server that has been open for `days` days. */
export function rewardVersion(refId: number, days: number): number {
  const ages = rows(arenaRankRewardRef)
    .by('refId', refId)
    .map(({ serverOpenDays }) => serverOpenDays);
  const reached = ages.filter((age) => age <= days);
  return reached.length > 0 ? Math.max(...reached) : Math.min(...ages);
}

/** Weekly rewards for a server that has been open for `days` days, best ranks first. */
export const weeklyRewards = (days: number): ArenaRankRewardRef[] =>
  rows(arenaRankRewardRef)
    .filter(({ refId, serverOpenDays }) => serverOpenDays === rewardVersion(refId, days))
    .sort((a, b) => a.sort - b.sort);

/** Unclaimed arena coins of a player. */
export interface ArenaPurse {
  readonly coins: number;
  /** Time up to which `coins` was counted. */
  readonly countedAt: number;
  /** Time of the last claim. */
  readonly takenAt: number;
}

/** Adds the coins earned at `rank` since the last count. Fractions of a coin are carried over. */
export function accrueCoins(purse: ArenaPurse, rank: number, now: number): ArenaPurse {
  const income = hourlyCoins(rank);
  const until = Math.min(now, purse.takenAt + MAX_INCOME_TIME);
  const come = Math.max(0, Math.floor((income * (until - purse.countedAt)) / Hour));
  if (come === 0) return purse;
  return { ...purse, coins: purse.coins + come, countedAt: purse.countedAt + Math.ceil((come * Hour) / income) };
}
