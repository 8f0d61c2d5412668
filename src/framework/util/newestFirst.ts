import { longToNumber } from './longToNumber';

/** What happened last stands on top: `newestFirst(reports, ({ time }) => time)`. */
export const newestFirst = <T>(all: readonly T[], timeOf: (one: T) => number | bigint | null): T[] =>
  [...all].sort((a, b) => longToNumber(timeOf(b)) - longToNumber(timeOf(a)));
