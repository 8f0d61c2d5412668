import type { World } from '../world';
import { roundId } from './activity/files';
import { type CalendarLine, calendar, nextStart, roundOn } from './calendar';

const formatTime = (time: number): string => new Date(time).toLocaleString('zh-CN', { timeZone: 'Asia/Shanghai' });

function formatNextStart(line: CalendarLine, today: number, opened: number): string {
  const day = nextStart(line, today, opened);
  if (day === null) return 'none';
  return day === today + 1 ? 'tomorrow' : `in ${day - today} days`;
}

/** Formats the server's time and day for operators. */
export const formatServerTime = ({ clock, store }: World): string =>
  `Server time: ${formatTime(clock.now())}, day ${clock.dayOf() - clock.dayOf(store.data.openTime) + 1}`;

/** Formats the activity calendar for operators: a line for each activity with its current or next round. */
export function formatSchedule(world: World): string {
  const { clock, store } = world;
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
  return [formatServerTime(world), ...lines.map((line) => line.join(' '))].join('\n');
}
