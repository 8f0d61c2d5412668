import { sortRows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import type { ActivitySchedule } from '#features/activities/activity/ActivityRules';
import { Day, Second } from '#framework/constants';
import { CmdSpringFestivalRedPackRainType } from '#protocol/net';
import type { springFestivalConfigRef, springFestivalFnOpenRef, springFestivalRedPackRainRef } from './tables';

/** Rules of the spring festival, used by the client and the local server. */

export type Part = RowOf<typeof springFestivalFnOpenRef>;
type Times = Pick<ActivitySchedule, 'openTime' | 'startTime'>;

/** Server time at which a day of the festival begins. The first day is 0. */
export const dayAt = ({ startTime }: Times, day: number): number => startTime + day * Day;

/** Parts of the festival that are visible now, in order: red packets, the wish tree, scrolls. */
export const partsAt = (times: Times, parts: readonly Part[], now: number): Part[] =>
  sortRows(parts).filter(({ showDay }) => {
    const [from = 0, to = 0] = showDay.split('_').map((day) => times.openTime + Number(day) * Day);
    return from <= now && now < to;
  });

export type PartState = 'soon' | 'open' | 'over';
export const stateOfPart = (times: Times, { openDay, endDay }: Part, now: number): PartState => {
  if (now < dayAt(times, openDay)) return 'soon';
  return now < dayAt(times, endDay) ? 'open' : 'over';
};

/** Whether words can still be collected and traded. `part` is the scrolls. */
export const isCollecting = (times: Times, part: Part, now: number): boolean =>
  stateOfPart(times, part, now) === 'open' && now < dayAt(times, part.rewardDay);

/** Whether a red packet rain can be played now. Its first and last moment are included. */
export function isRaining(
  times: Times,
  packets: Part,
  { openDay, startTime, endTime }: RowOf<typeof springFestivalRedPackRainRef>,
  now: number,
): boolean {
  const day = dayAt(times, packets.openDay + openDay);
  return day + startTime * Second <= now && now <= day + endTime * Second;
}

const { Type_New_Year_Red_Pack, Type_Talent_Red_Pack } = CmdSpringFestivalRedPackRainType;
export const RAIN_KINDS = [Type_Talent_Red_Pack, Type_New_Year_Red_Pack] as const;

/** Number of packets that fall in a rain, by type in the order of `RAIN_KINDS`. */
export function fallingIn({ redPackRainLimit }: RowOf<typeof springFestivalConfigRef>): [number, number] {
  const [partners = 0, newYear = 0] = redPackRainLimit.split('#').map((entry) => Number(entry.split('_')[1] ?? 0));
  return [partners, newYear];
}

export interface Caught {
  readonly type: number;
  readonly count: number;
}
export const caughtOf = (counts: readonly Caught[], kind: number): number =>
  counts.reduce((sum, { type, count }) => sum + (type === kind ? count : 0), 0);
export const caughtIn = (counts: readonly Caught[]): number => counts.reduce((sum, { count }) => sum + count, 0);

/** Players have to keep their last copy of a word. */
export const canGive = (owned: number): boolean => owned > 1;
