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

/** Wealth ranking at a settlement. Its first player is the spokesman until the next settlement. */
export interface SpokesmanTerm {
  readonly time: number;
  readonly places: readonly RankingEntry[];
  /** Outfit of the first player at the settlement. */
  readonly clothes: readonly number[];
}

type Points = Record<number, number>;

interface Wealth {
  readonly terms: SpokesmanTerm[];
  /** Wealth points since the last settlement, by player id. */
  points: Points;
  /** Whether the honours of the latest simulated term have been lent to its players. */
  isDressed: boolean;
}

/**
 * Simulated past contests of a new world. They repeat every two weeks; `ENDED` is the time since the last one, by type.
 */
const FORTNIGHT = 14 * DAY;
const ENDED: Readonly<Record<number, number>> = { 1: 8 * DAY, 2: DAY };
/** Daily score of an active bot in the simulated contests. */
const PACE = 1000;
const TERMS_BEFORE = 4;

/** First settlement after `time` with step 1, last one before it with step -1. */
export function findSettlement({ clock }: World, time: number, step: 1 | -1): number {
  for (let day = clock.dayOf(time); ; day += step) {
    const settled = clock.startOf(day) + SETTLEMENT_HOUR * HOUR;
    if (isSettlementDay(clock.dateOf(day)) && (settled - time) * step > 0) return settled;
  }
}

export function addWealthPoints(points: Points, contest: number, places: readonly RankingEntry[]): void {
  for (const [index, { id }] of places.entries()) {
    const won = findWealthPoints(contest, index + 1)?.sc ?? 0;
    if (won > 0) points[id] = (points[id] ?? 0) + won;
  }
}

/** Wealth points that bots won between two times, in simulated contests. */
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

export const wealthRanking = (player: Player, points: Points): RankingEntry[] =>
  computeRanking(player, ({ id }) => points[id] ?? 0, { across: true });

export function createTerm(player: Player, time: number, points: Points): SpokesmanTerm {
  const places = wealthRanking(player, points);
  const [first] = places;
  return { time, places, clothes: first ? [...outfitOf(requirePlayer(player.world, first.id))] : [] };
}

/** Initial state of a new world: some past terms with their spokesmen, and points of the current term. */
function createWealth(player: Player): Wealth {
  const { world } = player;
  const terms: SpokesmanTerm[] = [];
  const now = world.clock.now();
  let end = findSettlement(world, now, -1);
  const points = pointsBefore(player, end, now);
  while (terms.length < TERMS_BEFORE) {
    const start = findSettlement(world, end, -1);
    terms.unshift(createTerm(player, end, pointsBefore(player, start, end)));
    end = start;
  }
  return { terms, points, isDressed: false };
}

/** Terms and wealth points, shared by all servers of an area. */
export const wealthState = defineAreaState('wealth', createWealth);

export const latestTerm = (player: Player): SpokesmanTerm => wealthState(player).terms.at(-1)!;

/** The spokesman of the player's area. Undefined if the last settlement found no wealth points. */
export function currentSpokesman(player: Player): Player | undefined {
  const [first] = latestTerm(player).places;
  return first && player.world.players.get(first.id);
}
