import { DAY } from '../Clock';
import type { Player } from '../Player';

/**
 * Value by which a contest ranks players, such as the total power of their partners. Needed for contests that don't
 * just count an action.
 */
interface RankingMeasure {
  /**
   * Current value that the contest compares, such as the total power of a player's partners. The score is the highest
   * growth of this value since the contest began, so later losses don't lower the score.
   */
  readonly now?: (player: Player) => number;
  /** Uses the current value as the score, instead of its growth since the contest began. */
  readonly isWhole?: boolean;
  /**
   * Expected daily growth of the value that the contest compares. Bots get simulated scores, based on the highest
   * expected growth among the players.
   */
  readonly daily?: (player: Player) => number;
}

/** Measures for rankings, such as `power` and `income`. Activity files refer to their keys in `score.by`. */
export const rankingMeasures = new Map<string, RankingMeasure>();

/** Estimated daily growth of power and income: 10% in the first three weeks, then halved every two weeks. */
const FIRST_DAILY_GROWTH = 0.1;
const [FIRST_WEEKS, HALF_LIFE] = [3 * 7 * DAY, 2 * 7 * DAY];

/** Estimated daily growth of a player's power and income: 0.1 means 10%. Falls from the fourth week on. */
export function dailyGrowthOf({ world, record: { registerTime } }: Player): number {
  const later = Math.max(0, world.clock.now() - registerTime - FIRST_WEEKS);
  return FIRST_DAILY_GROWTH * 0.5 ** (later / HALF_LIFE);
}
