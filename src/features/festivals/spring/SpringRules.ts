import { sortRows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import type { ActivitySchedule } from '#features/activities/activity/ActivityRules';
import { Day, Second } from '#framework/constants';
import { CmdSpringFestivalRedPackRainType } from '#protocol/net';
import type { springFestivalConfigRef, springFestivalFnOpenRef, springFestivalRedPackRainRef } from './tables';

/** Rules of the spring festival for client and local server. Its parts: red packets, wish tree, scrolls. */

export type FestivalPart = RowOf<typeof springFestivalFnOpenRef>;
type Times = Pick<ActivitySchedule, 'openTime' | 'startTime'>;

/** Server time at which a day of the festival begins. The first day is 0. */
export const festivalDayStart = ({ startTime }: Times, day: number): number => startTime + day * Day;

/** Parts of the festival that are visible now, in order: red packets, the wish tree, scrolls. */
export const visiblePartsAt = (times: Times, parts: readonly FestivalPart[], now: number): FestivalPart[] =>
  sortRows(parts).filter(({ showDay }) => {
    const [from = 0, to = 0] = showDay.split('_').map((day) => times.openTime + Number(day) * Day);
    return from <= now && now < to;
  });

export type FestivalPartState = 'soon' | 'open' | 'over';
/** Whether a part of the festival is open at the time `now`, still to come or over. Ends when `endDay` begins. */
export const festivalPartStateAt = (
  times: Times,
  { openDay, endDay }: FestivalPart,
  now: number,
): FestivalPartState => {
  if (now < festivalDayStart(times, openDay)) return 'soon';
  return now < festivalDayStart(times, endDay) ? 'open' : 'over';
};

/** Whether players can still collect and trade words for scrolls. `part` is the schedule of the scrolls. */
export const isCollectingWords = (times: Times, part: FestivalPart, now: number): boolean =>
  festivalPartStateAt(times, part, now) === 'open' && now < festivalDayStart(times, part.rewardDay);

/** Whether a red packet rain can be played now. Its first and last moment are included. */
export function isRainOpen(
  times: Times,
  packets: FestivalPart,
  { openDay, startTime, endTime }: RowOf<typeof springFestivalRedPackRainRef>,
  now: number,
): boolean {
  const day = festivalDayStart(times, packets.openDay + openDay);
  return day + startTime * Second <= now && now <= day + endTime * Second;
}

const { Type_New_Year_Red_Pack, Type_Talent_Red_Pack } = CmdSpringFestivalRedPackRainType;
/** Types of packets in a red packet rain. Arrays with one number for each type use this order. */
export const RAIN_PACKET_TYPES = [Type_Talent_Red_Pack, Type_New_Year_Red_Pack] as const;

/** Number of packets that fall in a red packet rain, by type, in the order of `RAIN_PACKET_TYPES`. */
export function packetsPerRain({ redPackRainLimit }: RowOf<typeof springFestivalConfigRef>): [number, number] {
  const [partners = 0, newYear = 0] = redPackRainLimit.split('#').map((entry) => Number(entry.split('_')[1] ?? 0));
  return [partners, newYear];
}

export interface CaughtPacketCount {
  readonly type: number;
  readonly count: number;
}
/** Number of caught red packets of the type `kind`. */
export const countCaughtOfType = (counts: readonly CaughtPacketCount[], kind: number): number =>
  counts.reduce((sum, { type, count }) => sum + (type === kind ? count : 0), 0);
/** Total number of caught packets of all types. */
export const countCaughtPackets = (counts: readonly CaughtPacketCount[]): number =>
  counts.reduce((sum, { count }) => sum + count, 0);

/** Whether the player can give a word (a collectible item) to a friend. The last copy can't be given away. */
export const canGiveWord = (owned: number): boolean => owned > 1;
