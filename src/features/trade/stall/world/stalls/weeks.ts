import { DAY, FIRST_MONDAY } from '#world/Clock';
import { defineAreaState, definePlayerState, defineServerState } from '#world/kit/defineState';
import { computeRanking, ownRankIn, type RankingEntry, rankingVO } from '#world/kit/ranks';
import { botScore } from '#world/kit/rivals';
import type { Player } from '#world/Player';

const WEEK = 7 * DAY;
/** Daily stall income of an active player. The simulated income of bots is based on it. */
const DAILY_INCOME = 20_000;

/** The player's stall income of this week and last week, by week number. */
const weeklyIncome = definePlayerState('stallWeeks', () => ({
  weeks: {} as Record<number, [streets: number, night: number]>,
}));

interface WeekResult {
  week: number;
  players: readonly RankingEntry[];
  guilds: readonly RankingEntry[];
}
const emptyResult = (): WeekResult => ({ week: 0, players: [], guilds: [] });
const streets = defineServerState('stallResult', emptyResult);
const market = defineAreaState('nightStallResult', emptyResult);

/** Adds income to the player's score in this week's ranking. Doesn't grant the coins. */
export function addToStallRanking(player: Player, isNight: boolean, coins: number): void {
  const { weeks } = weeklyIncome(player);
  const week = player.world.clock.weekOf();
  for (const old of Object.keys(weeks)) if (Number(old) < week - 1) delete weeks[Number(old)];
  weeks[week] ??= [0, 0];
  weeks[week][Number(isNight)]! += coins;
}

const weekStartTime = ({ clock }: Player['world'], week: number): number =>
  clock.startOf(FIRST_MONDAY / DAY + 7 * week);

function scoreOf(player: Player, isNight: boolean, week: number): number {
  if (!player.isNeighbour) return weeklyIncome(player).weeks[week]?.[Number(isNight)] ?? 0;
  const { store } = player.world;
  const startTime = weekStartTime(player.world, week);
  // Bots earn nothing before the server's opening.
  const since = Math.max(startTime, store.data.openTime);
  return botScore(player, DAILY_INCOME, {
    startTime: since,
    endTime: startTime + WEEK,
    activityId: `${isNight} ${week}`,
  });
}

const calculateRanking = (player: Player, isNight: boolean, guilds: boolean, week: number): RankingEntry[] =>
  computeRanking(player, (one) => scoreOf(one, isNight, week), { across: isNight, guilds });

/** Last week's rankings. They are calculated once and saved, so that later changes of guild don't affect them. */
export function lastWeekRankings(player: Player, isNight: boolean): WeekResult {
  const result = (isNight ? market : streets)(player);
  const week = player.world.clock.weekOf() - 1;
  if (result.week !== week) {
    const [players, guilds] = [false, true].map((one) => calculateRanking(player, isNight, one, week));
    Object.assign(result, { week, players, guilds });
  }
  return result;
}

export interface StallRankingKind {
  readonly isNight: boolean;
  readonly isLast: boolean;
  readonly isGuild: boolean;
}

/** Rows of a stall ranking, best first: this week's, or last week's if `isLast` is set. */
export const stallRankingEntries = (
  player: Player,
  { isNight, isLast, isGuild }: StallRankingKind,
): readonly RankingEntry[] => {
  if (isLast) return lastWeekRankings(player, isNight)[isGuild ? 'guilds' : 'players'];
  return calculateRanking(player, isNight, isGuild, player.world.clock.weekOf());
};

/** Response to a request for a stall ranking: the first `most` rows, and the player's own rank. */
export function stallRanking(player: Player, board: StallRankingKind, most: number) {
  const places = stallRankingEntries(player, board);
  return { rankInfos: rankingVO(player.world, places.slice(0, most)), myRank: ownRankIn(places, player) };
}
