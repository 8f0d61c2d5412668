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

/** By which partners and shops grow in a day. */
export const GROWTH = 0.1;
