import type { World } from '../world';
import { roundId } from './activity/files';
import { type CalendarLine, calendar, roundOn } from './calendar';

const formatTime = (time: number): string => new Date(time).toLocaleString('zh-CN', { timeZone: 'Asia/Shanghai' });

const MAX_DAYS_AHEAD = 100;

function formatNextStart(line: CalendarLine, today: number, opened: number): string {
  for (let day = today + 1; day < today + MAX_DAYS_AHEAD; day++)
    if (roundOn(line, day, opened, day)) return day === today + 1 ? 'tomorrow' : `in ${day - today} days`;
  return `none within ${MAX_DAYS_AHEAD} days`;
}

/**
 * Formats the activity calendar as text for operators. Each line contains an activity, the id of its current round, and
 * when the current phase ends or the next round begins.
 */
export function formatSchedule({ clock, store }: World): string {
  const [today, opened] = [clock.dayOf(), clock.dayOf(store.data.openTime)];
  const lines = calendar.lines.map((line) => {
    const { activity, from, off } = line;
    if (!roundId(activity, 0)) return [activity, 'has no file in world/activities/'];
    if (off) return [activity, 'is withdrawn ("off")'];
    if (from === 'registration') return [activity, 'begins on the first day of each player'];
    const round = roundOn(line, today, opened, today);
    if (!round) return [activity, 'next round:', formatNextStart(line, today, opened)];
    const isPlay = today < round.end;
    const until = formatTime(clock.startOf(isPlay ? round.end : round.close));
    return [activity, roundId(activity, round.nth), isPlay ? 'runs until' : 'rewards until', until];
  });
  return [
    `Server time: ${formatTime(clock.now())}, day ${today - opened + 1}`,
    ...lines.map((line) => line.join(' ')),
  ].join('\n');
}
