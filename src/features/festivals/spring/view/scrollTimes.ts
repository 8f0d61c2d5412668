import type { TimeLine } from '#kit/cell/TimeLine';
import { scrollsFestivalPart } from '../festival';
import type { SpringRecord } from '../SpringProxy';
import { festivalDayStart } from '../SpringRules';

interface Lines {
  readonly lbGather: TimeLine;
  readonly lbExchange: TimeLine;
}

/** Server time from which players can no longer collect or trade words for the festival scrolls. */
export const wordCollectionEnd = (record: SpringRecord): number =>
  festivalDayStart(record.activity, scrollsFestivalPart(record)?.rewardDay ?? 0);

/** Shows how long players can still collect words, and how long they can exchange them in the shop. */
export function showScrollTimes({ lbExchange, lbGather }: Lines, record: SpringRecord): void {
  const { endDay = 0 } = scrollsFestivalPart(record) ?? {};
  lbGather.untilOver(wordCollectionEnd(record));
  lbExchange.untilOver(festivalDayStart(record.activity, endDay));
}
