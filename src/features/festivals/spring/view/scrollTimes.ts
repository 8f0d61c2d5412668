import type { TimeLine } from '#kit/cell/TimeLine';
import { scrollsPart } from '../festival';
import type { SpringRecord } from '../SpringProxy';
import { festivalDayStart } from '../SpringRules';

interface Lines {
  readonly lbGather: TimeLine;
  readonly lbExchange: TimeLine;
}

/** Server time at which collecting and trading words ends. */
export const wordCollectionEnd = (record: SpringRecord): number =>
  festivalDayStart(record.activity, scrollsPart(record)?.rewardDay ?? 0);

/** Shows how long words can still be collected, and how long they can be exchanged in the shop. */
export function showScrollTimes({ lbExchange, lbGather }: Lines, record: SpringRecord): void {
  const { endDay = 0 } = scrollsPart(record) ?? {};
  lbGather.untilOver(wordCollectionEnd(record));
  lbExchange.untilOver(festivalDayStart(record.activity, endDay));
}
