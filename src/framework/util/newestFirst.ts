import { longToNumber } from './longToNumber';

/** Returns a copy of the list, sorted by time with the latest first: `newestFirst(reports, ({ time }) => time)`. */
export const newestFirst = <T>(all: readonly T[], timeOf: (one: T) => number | bigint | null): T[] =>
  [...all].sort((a, b) => longToNumber(timeOf(b)) - longToNumber(timeOf(a)));
