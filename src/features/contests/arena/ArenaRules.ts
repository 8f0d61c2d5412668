import { parseRewards } from '#data/item/rewardText';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { Day, Hour } from '#framework/constants';
import { arenaPartitionRef, arenaRankRef, arenaRankRewardRef } from './tables';

export type ArenaPartitionRef = RowOf<typeof arenaPartitionRef>;
export type ArenaRankRewardRef = RowOf<typeof arenaRankRewardRef>;

/** The place of somebody who has none. */
export const UNRANKED = 9_999_999;
/** So many challenges can be made at once. */
export const MOST_AT_ONCE = 5;
/** The faces of those who argue and are nobody's, one for each trade. */
export const GUEST_FACES = Array.from({ length: 20 }, (_, i) => 120_101 + i);
/** Her purse is full after so long. */
export const FULL_AFTER = Day;

/** The gallery of a place, and the seat there; nothing for who has no place. */
export function layerNumber(rank: number): { readonly layer: number; readonly ref: ArenaPartitionRef } | undefined {
  const ref = rows(arenaPartitionRef).find((row) => row.rankUpperLimit <= rank && rank <= row.rankLowLimit);
  return ref && { layer: rank - ref.rankUpperLimit + 1, ref };
}

/** So many galleries have room in the hall. */
const SEEN = 8;

/** Of more than fit, the highest one and those around somebody's own. */
export function galleriesAround<R>(all: readonly R[], own: R | undefined): readonly R[] {
  if (all.length <= SEEN) return all;
  const first = all.indexOf(own as R) - SEEN / 2;
  const from = Math.max(1, Math.min(first, all.length - SEEN + 1));
  return [all[0]!, ...all.slice(from, from + SEEN - 1)];
}

/** The last place that has an income of its own. */
export const maxRank = (rank: number): number => Math.min(rank, rows(arenaRankRef).at(-1)?.rank ?? 0);

/** What a place earns in an hour. */
export const hourly = (rank: number): number =>
  parseRewards(rows(arenaRankRef).get(maxRank(rank))?.minRwd)[0]?.count ?? 0;

/** Of a reward's versions the newest one that the server is old enough for. */
export function versionFor(refId: number, days: number): number {
  const ages = rows(arenaRankRewardRef)
    .by('refId', refId)
    .map(({ serverOpenDays }) => serverOpenDays);
  const reached = ages.filter((age) => age <= days);
  return reached.length > 0 ? Math.max(...reached) : Math.min(...ages);
}

/** What this week brings, the best places first. */
export const weeklyRewards = (days: number): ArenaRankRewardRef[] =>
  rows(arenaRankRewardRef)
    .filter(({ refId, serverOpenDays }) => serverOpenDays === versionFor(refId, days))
    .sort((a, b) => a.sort - b.sort);

/** Coins that wait for her. */
export interface Purse {
  readonly coins: number;
  /** Up to when they are counted. */
  readonly countedAt: number;
  /** When she took the last ones. */
  readonly takenAt: number;
}

/** As it stands at a time for who has held this place since it was counted. Parts of a coin stay on their way. */
export function grown(purse: Purse, rank: number, now: number): Purse {
  const income = hourly(rank);
  const until = Math.min(now, purse.takenAt + FULL_AFTER);
  const come = Math.max(0, Math.floor((income * (until - purse.countedAt)) / Hour));
  if (come === 0) return purse;
  return { ...purse, coins: purse.coins + come, countedAt: purse.countedAt + Math.ceil((come * Hour) / income) };
}
