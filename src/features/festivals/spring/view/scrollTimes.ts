import type { TimeLine } from '#kit/cell/TimeLine';
import { scrollsIn } from '../festival';
import type { Spring } from '../SpringProxy';
import { dayAt } from '../SpringRules';

interface Lines {
  readonly lbGather: TimeLine;
  readonly lbExchange: TimeLine;
}

/** Server time at which collecting and trading words ends. */
export const gatheredUntil = (record: Spring): number => dayAt(record.activity, scrollsIn(record)?.rewardDay ?? 0);

/** Shows how long words can still be collected, and how long they can be exchanged in the shop. */
export function showScrollTimes({ lbExchange, lbGather }: Lines, record: Spring): void {
  const { endDay = 0 } = scrollsIn(record) ?? {};
  lbGather.untilOver(gatheredUntil(record));
  lbExchange.untilOver(dayAt(record.activity, endDay));
}
