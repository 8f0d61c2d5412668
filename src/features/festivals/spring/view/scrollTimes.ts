import type { TimeLine } from '#kit/cell/TimeLine';
import { scrollsIn } from '../festival';
import type { Spring } from '../SpringProxy';
import { dayAt } from '../SpringRules';

interface Lines {
  readonly lbGather: TimeLine;
  readonly lbExchange: TimeLine;
}

/** How long words are still gathered, and goods given for them. */
export function showScrollTimes({ lbExchange, lbGather }: Lines, record: Spring): void {
  const { rewardDay = 0, endDay = 0 } = scrollsIn(record) ?? {};
  lbGather.untilOver(dayAt(record.activity, rewardDay));
  lbExchange.untilOver(dayAt(record.activity, endDay));
}
