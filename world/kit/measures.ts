import { DAY } from '../Clock';
import type { Player } from '../Player';

/** What boards compare beside plain deeds. */
interface Measure {
  /** How much of it somebody has: what she gains while a contest runs counts, also when she loses it again. */
  readonly now?: (player: Player) => number;
  /** All that she has counts, and neighbours stand where they stand. */
  readonly isWhole?: boolean;
  /** What she gains in a day. Neighbours keep up with the best player. */
  readonly daily?: (player: Player) => number;
}

/** By the names that the files of activities use: `measures.set('power', { now: totalPowerOf })`. */
export const measures = new Map<string, Measure>();

/** In a day of the first weeks. */
const GROWTH = 0.1;
const [FIRST_WEEKS, HALF_LIFE] = [3 * 7 * DAY, 2 * 7 * DAY];

/** By which somebody's partners and shops grow in a day: after months there is less and less that could. */
export function growthOf({ world, record: { registerTime } }: Player): number {
  const later = Math.max(0, world.clock.now() - registerTime - FIRST_WEEKS);
  return GROWTH * 0.5 ** (later / HALF_LIFE);
}
