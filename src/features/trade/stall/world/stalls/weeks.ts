import { DAY, MONDAY } from '#world/Clock';
import { defineAreaState, definePlayerState, defineServerState } from '#world/kit/defineState';
import { computeRanking, ownRankIn, type RankedPlayer, rankingVO } from '#world/kit/ranks';
import { botScore } from '#world/kit/rivals';
import type { Player } from '#world/Player';

const WEEK = 7 * DAY;
/** Daily income of an active player. The bots' simulated income is based on it. */
const PACE = 20_000;

/** Income of this week and the last one, by week. */
const purse = definePlayerState('stallWeeks', () => ({
  weeks: {} as Record<number, [streets: number, night: number]>,
}));

interface Result {
  week: number;
  players: readonly RankedPlayer[];
  guilds: readonly RankedPlayer[];
}
const nothing = (): Result => ({ week: 0, players: [], guilds: [] });
const streets = defineServerState('stallResult', nothing);
const market = defineAreaState('nightStallResult', nothing);

export function earn(player: Player, isNight: boolean, coins: number): void {
  const { weeks } = purse(player);
  const week = player.world.clock.weekOf();
  for (const old of Object.keys(weeks)) if (Number(old) < week - 1) delete weeks[Number(old)];
  weeks[week] ??= [0, 0];
  weeks[week][Number(isNight)]! += coins;
}

const beginOf = ({ clock }: Player['world'], week: number): number => clock.startOf(MONDAY / DAY + 7 * week);

function scoreOf(player: Player, isNight: boolean, week: number): number {
  if (!player.isNeighbour) return purse(player).weeks[week]?.[Number(isNight)] ?? 0;
  const { store } = player.world;
  const startTime = beginOf(player.world, week);
  // Bots earn nothing before the world's opening.
  const since = Math.max(startTime, store.data.openTime);
  return botScore(player, PACE, { startTime: since, endTime: startTime + WEEK, activityId: `${isNight} ${week}` });
}

const placesNow = (player: Player, isNight: boolean, guilds: boolean, week: number): RankedPlayer[] =>
  computeRanking(player, (one) => scoreOf(one, isNight, week), { across: isNight, guilds });

/** Last week's rankings. They are calculated once and saved, so that later changes of guild don't affect them. */
export function lastWeek(player: Player, isNight: boolean): Result {
  const result = (isNight ? market : streets)(player);
  const week = player.world.clock.weekOf() - 1;
  if (result.week !== week) {
    const [players, guilds] = [false, true].map((one) => placesNow(player, isNight, one, week));
    Object.assign(result, { week, players, guilds });
  }
  return result;
}

export interface Board {
  readonly isNight: boolean;
  readonly isLast: boolean;
  readonly isGuild: boolean;
}

export const placesOn = (player: Player, { isNight, isLast, isGuild }: Board): readonly RankedPlayer[] => {
  if (isLast) return lastWeek(player, isNight)[isGuild ? 'guilds' : 'players'];
  return placesNow(player, isNight, isGuild, player.world.clock.weekOf());
};

export function boardOf(player: Player, board: Board, most: number) {
  const places = placesOn(player, board);
  return { rankInfos: rankingVO(player.world, places.slice(0, most)), myRank: ownRankIn(places, player) };
}
