import type { Node } from '#engine/Node';
import { countdown } from '#framework/time/countdown';
import type { TimeLine } from '#kit/cell/TimeLine';
import { scrollsIn } from '../festival';
import type { Spring } from '../SpringProxy';
import { dayAt } from '../SpringRules';

interface Lines {
  readonly lbGather: TimeLine;
  readonly lbExchange: TimeLine;
}

const gatheredUntil = (record: Spring): number => dayAt(record.activity, scrollsIn(record)?.rewardDay ?? 0);

/** Friends trade words only as long as those are gathered. */
export const whenGathered = (dialog: Node, record: Spring, close: () => void): void =>
  countdown(dialog, gatheredUntil(record), () => {}, close);

/** How long words are still gathered, and goods given for them. */
export function showScrollTimes({ lbExchange, lbGather }: Lines, record: Spring): void {
  const { endDay = 0 } = scrollsIn(record) ?? {};
  lbGather.untilOver(gatheredUntil(record));
  lbExchange.untilOver(dayAt(record.activity, endDay));
}
