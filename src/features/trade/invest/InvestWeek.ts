import { Day, Minute } from '#framework/constants';
import { Language } from '#framework/Language';
import { weekStart } from '#framework/time/week';
import { TimerUtils } from '#framework/util/TimerUtils';
import { InvestState } from '#protocol/net';
import { InvestRefMgr } from './InvestRefMgr';

const WEEK = 7 * Day;

/** Formats the dates of a week's guild war, Tuesday to Sunday. `weeks` is 0 for this week and -1 for last week. */
export function formatWarPeriod(weeks = 0, pattern = 'yyyy/MM/dd', joint = ' - '): string {
  const monday = weekStart() + weeks * WEEK;
  return TimerUtils.period(monday + Day, monday + WEEK - 1, pattern, joint);
}

interface Phase {
  readonly words: string;
  readonly end: number;
  /** Week of the war that the text in `words` is about: -1 for last week, 0 for this week, 1 for next week. */
  readonly weeks: number;
}

/** Text and end time of the war's current phase. */
export function warPhase(state: InvestState): Phase {
  const today = TimerUtils.getNowZeroPoint();
  const monday = weekStart();
  const { end } = InvestRefMgr.it.getConfig();
  const { warSoon, m126, m127 } = Language;
  if (state === InvestState.show) return { words: m126, end: today + Day, weeks: -1 };
  if (state === InvestState.truce) return { words: warSoon, end: today + end * Minute, weeks: 0 };
  if (state === InvestState.fight) return { words: m127, end: today + Day, weeks: 0 };
  return { words: warSoon, end: monday + 8 * Day, weeks: 1 };
}

/** Text and end time of the war's phase for the reward dialog, where Tuesday to Sunday are a single phase. */
export function rewardPhase(state: InvestState): Phase {
  const monday = weekStart();
  const { words, weeks } = warPhase(state);
  const end = { [InvestState.ready]: 8 * Day, [InvestState.show]: Day }[state as number] ?? WEEK;
  return { words: weeks === 0 ? Language.m127 : words, end: monday + end - 1, weeks };
}
