import { DAY } from '../Clock';
import type { Player } from '../Player';

/** A value by which contests rank players, where counting actions isn't enough. */
interface Measure {
  /**
   * Current value of a player or bot. A contest counts the highest growth since its start; later losses don't matter.
   */
  readonly now?: (player: Player) => number;
  /** The whole value counts instead of its growth, also for bots. */
  readonly isWhole?: boolean;
  /** Expected gain of a player in a day. The highest one among the competing players sets the pace for bots. */
  readonly daily?: (player: Player) => number;
}

/** Measures by name, as in `score.by` of the activity files: `rankingMeasures.set('power', { now: totalPowerOf })`. */
export const rankingMeasures = new Map<string, Measure>();

/** Daily growth during the first weeks. */
const GROWTH = 0.1;
const [FIRST_WEEKS, HALF_LIFE] = [3 * 7 * DAY, 2 * 7 * DAY];

/**
 * Share by which a player's partners and shops grow in a day. After the first three weeks, it halves every two weeks.
 */
export function dailyGrowthOf({ world, record: { registerTime } }: Player): number {
  const later = Math.max(0, world.clock.now() - registerTime - FIRST_WEEKS);
  return GROWTH * 0.5 ** (later / HALF_LIFE);
}
