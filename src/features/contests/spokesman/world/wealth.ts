import { DAY, HOUR } from '#world/Clock';
import { outfitOf } from '#world/kit/clothes';
import { defineAreaState } from '#world/kit/defineState';
import { representativeBots, requirePlayer } from '#world/kit/people';
import { computeRanking, type RankingEntry } from '#world/kit/ranks';
import { botScore } from '#world/kit/rivals';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import type { World } from '#world/world';
import { findWealthPoints, isSettlementDay, SETTLEMENT_HOUR } from '../SpokesmanRules';

/** Term of a spokesman: the wealth ranking at its start. The first player in the ranking is the spokesman. */
export interface SpokesmanTerm {
  readonly time: number;
  readonly places: readonly RankingEntry[];
  /** Outfit that the spokesman wore at the start of the term. */
  readonly clothes: readonly number[];
}

type Points = Record<number, number>;

interface Wealth {
  readonly terms: SpokesmanTerm[];
  /** Wealth points that players have won in contests during the current term, by player id. */
  points: Points;
  /** False until the ranked players of a new world have got their avatar frames, chat bubbles and titles. */
  isDressed: boolean;
}

/**
 * Simulated contests, which determine the past spokesmen of a new world. Each kind of contest repeats every two weeks.
 * `ENDED`: time since the last contest of each kind, by its `type` in `spokesmanRankRef`.
 */
const FORTNIGHT = 14 * DAY;
const ENDED: Readonly<Record<number, number>> = { 1: 8 * DAY, 2: DAY };
/** `PACE`: daily score of an active bot in the simulated contests. `TERMS_BEFORE`: number of simulated past terms. */
const PACE = 1000;
const TERMS_BEFORE = 4;

/** Finds the next settlement (start of a new term) after `time`, or with `step` -1 the last one before `time`. */
export function findSettlement({ clock }: World, time: number, step: 1 | -1): number {
  for (let day = clock.dayOf(time); ; day += step) {
    const settled = clock.startOf(day) + SETTLEMENT_HOUR * HOUR;
    if (isSettlementDay(clock.dateOf(day)) && (settled - time) * step > 0) return settled;
  }
}

/** Adds the wealth points for a contest to `points`. `contest` is its type in `spokesmanRankRef`. */
export function addWealthPoints(points: Points, contest: number, places: readonly RankingEntry[]): void {
  for (const [index, { id }] of places.entries()) {
    const won = findWealthPoints(contest, index + 1)?.sc ?? 0;
    if (won > 0) points[id] = (points[id] ?? 0) + won;
  }
}

/** Wealth points of bots from the simulated contests that ended after `from` and no later than `to`. */
function pointsBefore({ world, record }: Player, from: number, to: number): Points {
  const points: Points = {};
  const group = serversInArea(record.serverId);
  const elders = representativeBots(world).filter((elder) => group.includes(elder.record.serverId));
  const today = world.clock.startOf(world.clock.dayOf());
  for (const [contest, ago] of Object.entries(ENDED))
    for (let endTime = today - ago; endTime > from; endTime -= FORTNIGHT) {
      if (endTime > to) continue;
      const span = { startTime: endTime - FORTNIGHT, endTime, activityId: `${contest} ${endTime}` };
      const score = (one: Player): number => (one.isNeighbour ? botScore(one, PACE, span) : 0);
      for (const elder of elders) addWealthPoints(points, Number(contest), computeRanking(elder, score));
    }
  return points;
}

/** Ranks the players on all servers of the area by their wealth points. */
export const wealthRanking = (player: Player, points: Points): RankingEntry[] =>
  computeRanking(player, ({ id }) => points[id] ?? 0, { across: true });

/** Creates a term that begins at `time`. The player with the most points is spokesman; saves this player's outfit. */
export function createSpokesmanTerm(player: Player, time: number, points: Points): SpokesmanTerm {
  const places = wealthRanking(player, points);
  const [first] = places;
  return { time, places, clothes: first ? [...outfitOf(requirePlayer(player.world, first.id))] : [] };
}

/** Creates the state of a new world: some past terms, and wealth points for the current one. */
function createWealth(player: Player): Wealth {
  const { world } = player;
  const terms: SpokesmanTerm[] = [];
  const now = world.clock.now();
  let end = findSettlement(world, now, -1);
  const points = pointsBefore(player, end, now);
  while (terms.length < TERMS_BEFORE) {
    const start = findSettlement(world, end, -1);
    terms.unshift(createSpokesmanTerm(player, end, pointsBefore(player, start, end)));
    end = start;
  }
  return { terms, points, isDressed: false };
}

/** Terms of the spokesmen, and wealth points won in the current term. Shared by an area, a group of servers. */
export const wealthState = defineAreaState('wealth', createWealth);

export const latestSpokesmanTerm = (player: Player): SpokesmanTerm => wealthState(player).terms.at(-1)!;

/** Current spokesman of the player's area, a group of servers. Undefined if the last wealth ranking was empty. */
export function currentSpokesman(player: Player): Player | undefined {
  const [first] = latestSpokesmanTerm(player).places;
  return first && player.world.players.get(first.id);
}
