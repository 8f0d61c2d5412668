import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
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
  const scrolls = scrollsIn(record);
  for (const [line, day] of [
    [lbGather, scrolls?.rewardDay ?? 0],
    [lbExchange, scrolls?.endDay ?? 0],
  ] as const) {
    const end = dayAt(record.activity, day);
    const over = (): void => {
      line.lbTime.text = Language.p181;
    };
    if (end > TimerUtils.serverTime) line.until(end, over);
    else over();
  }
}
