import { Day, Minute } from '#framework/constants';
import { Language } from '#framework/Language';
import { weekStart } from '#framework/time/week';
import { TimerUtils } from '#framework/util/TimerUtils';
import { InvestState } from '#protocol/net';
import { InvestRefMgr } from './InvestRefMgr';

const WEEK = 7 * Day;

/** From Tuesday to the end of Sunday; another week lies so many away. */
export function periodOf(weeks = 0, pattern = 'yyyy/MM/dd', joint = ' - '): string {
  const monday = weekStart() + weeks * WEEK;
  return TimerUtils.period(monday + Day, monday + WEEK - 1, pattern, joint);
}

interface Phase {
  readonly words: string;
  readonly end: number;
  /** The contest that it speaks of: the last one, this week's, or the next. */
  readonly weeks: number;
}

/** What the front page says of a state, and how long that lasts. */
export function phaseOf(state: InvestState): Phase {
  const today = TimerUtils.getNowZeroPoint();
  const monday = weekStart();
  const { end } = InvestRefMgr.it.getConfig();
  const { warSoon, m126, m127 } = Language;
  if (state === InvestState.show) return { words: m126, end: today + Day, weeks: -1 };
  if (state === InvestState.truce) return { words: warSoon, end: today + end * Minute, weeks: 0 };
  if (state === InvestState.fight) return { words: m127, end: today + Day, weeks: 0 };
  return { words: warSoon, end: monday + 8 * Day, weeks: 1 };
}

/** The same where rewards are shown: what counts there is when they can be had. */
export function rewardPhaseOf(state: InvestState): Phase {
  const monday = weekStart();
  const { words, weeks } = phaseOf(state);
  const end = { [InvestState.ready]: 8 * Day, [InvestState.show]: Day }[state as number] ?? WEEK;
  return { words: weeks === 0 ? Language.m127 : words, end: monday + end - 1, weeks };
}
