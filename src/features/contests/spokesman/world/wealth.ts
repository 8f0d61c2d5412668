import { DAY, HOUR } from '#world/Clock';
import { outfitOf } from '#world/kit/clothes';
import { defineAreaState } from '#world/kit/defineState';
import { eldersOf, requirePlayer } from '#world/kit/people';
import { type Place, placesOf } from '#world/kit/ranks';
import { rivalScore } from '#world/kit/rivals';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import type { World } from '#world/world';
import { isSettlementDay, pointsFor, SETTLED_BY } from '../SpokesmanRules';

/** How a settlement found all who had wealth points. The first of them is in office until the next one. */
export interface Term {
  readonly time: number;
  readonly places: readonly Place[];
  /** What the first one wore on the eve. */
  readonly clothes: readonly number[];
}

type Points = Record<number, number>;

interface Wealth {
  readonly terms: Term[];
  /** Since the last settlement. */
  points: Points;
  /** Who was first before anybody played here wears what goes with it. */
  isDressed: boolean;
}

/** Contests come again each fortnight. Before anybody played here each ended last so many days ago, by its type. */
const FORTNIGHT = 14 * DAY;
const ENDED: Readonly<Record<number, number>> = { 1: 8 * DAY, 2: DAY };
/** What one brings who plays daily. */
const PACE = 1000;
const TERMS_BEFORE = 4;

/** The settlement after a time, or the one before it. */
export function settlementFrom({ clock }: World, time: number, step: 1 | -1): number {
  for (let day = clock.dayOf(time); ; day += step) {
    const settled = clock.startOf(day) + SETTLED_BY * HOUR;
    if (isSettlementDay(clock.dateOf(day)) && (settled - time) * step > 0) return settled;
  }
}

export function addPoints(points: Points, contest: number, places: readonly Place[]): void {
  for (const [index, { id }] of places.entries()) {
    const won = pointsFor(contest, index + 1)?.sc ?? 0;
    if (won > 0) points[id] = (points[id] ?? 0) + won;
  }
}

/** What neighbours won between two times. */
function pointsBefore({ world, record }: Player, from: number, to: number): Points {
  const points: Points = {};
  const group = serversInArea(record.serverId);
  const elders = eldersOf(world).filter((elder) => group.includes(elder.record.serverId));
  const today = world.clock.startOf(world.clock.dayOf());
  for (const [contest, ago] of Object.entries(ENDED))
    for (let endTime = today - ago; endTime > from; endTime -= FORTNIGHT) {
      if (endTime > to) continue;
      const span = { startTime: endTime - FORTNIGHT, endTime, activityId: `${contest} ${endTime}` };
      const score = (one: Player): number => (one.isNeighbour ? rivalScore(one, PACE, span) : 0);
      for (const elder of elders) addPoints(points, Number(contest), placesOf(elder, score));
    }
  return points;
}

export const wealthPlaces = (player: Player, points: Points): Place[] =>
  placesOf(player, ({ id }) => points[id] ?? 0, { across: true });

export function termOf(player: Player, time: number, points: Points): Term {
  const places = wealthPlaces(player, points);
  const [first] = places;
  return { time, places, clothes: first ? [...outfitOf(requirePlayer(player.world, first.id))] : [] };
}

/** A new world finds somebody in office, others before her, and a term that has begun. */
function before(player: Player): Wealth {
  const { world } = player;
  const terms: Term[] = [];
  const now = world.clock.now();
  let end = settlementFrom(world, now, -1);
  const points = pointsBefore(player, end, now);
  while (terms.length < TERMS_BEFORE) {
    const start = settlementFrom(world, end, -1);
    terms.unshift(termOf(player, end, pointsBefore(player, start, end)));
    end = start;
  }
  return { terms, points, isDressed: false };
}

/** Of all servers of an area. */
export const wealth = defineAreaState('wealth', before);

export const latestTerm = (player: Player): Term => wealth(player).terms.at(-1)!;

/** Who is in office for somebody: nobody, when nobody had any points. */
export function spokesmanFor(player: Player): Player | undefined {
  const [first] = latestTerm(player).places;
  return first && player.world.players.get(first.id);
}
