import type { TimeLine } from '#kit/cell/TimeLine';
import { scrollsIn } from '../festival';
import type { Spring } from '../SpringProxy';
import { dayAt } from '../SpringRules';

interface Lines {
  readonly lbGather: TimeLine;
  readonly lbExchange: TimeLine;
}

/** Until then friends trade words, too. */
export const gatheredUntil = (record: Spring): number => dayAt(record.activity, scrollsIn(record)?.rewardDay ?? 0);

/** How long words are still gathered, and goods given for them. */
export function showScrollTimes({ lbExchange, lbGather }: Lines, record: Spring): void {
  const { endDay = 0 } = scrollsIn(record) ?? {};
  lbGather.untilOver(gatheredUntil(record));
  lbExchange.untilOver(dayAt(record.activity, endDay));
}
