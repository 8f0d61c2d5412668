import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { share } from '#framework/util/share';
import type { buildingStarPlayStageRef } from './tables';
import { buildingStarAuditionRef, buildingStarLevelRef, buildingStarRestFriendEffectRef } from './tables';

export const { XIN_QING, JI_JI, PI_LAO, ZI_MING, StarCurrency, BUILDING_STAR_TI_LI } = eCURRENCY_INITIAL_TYPE;

/** "1,2", "3,4", "5": rows for lists that show two things in a line. */
export const inPairs = (ids: readonly number[]): string[] =>
  ids.flatMap((id, i) => (i % 2 ? [] : ids.slice(i, i + 2).join()));

/** "4#10" holds both ends. */
export function rangeHolds(range: string, value: number): boolean {
  const [from = Number.NaN, to = Number.NaN] = range.split('#').map(Number);
  return from <= value && value <= to;
}

// The season

interface Window {
  readonly refId: number;
  readonly start: number;
  readonly end: number;
}

export const auditionsFrom = (openTime: number): Window[] =>
  rows(buildingStarAuditionRef).map(({ refId, startTime, endTime }) => ({
    refId,
    start: openTime + startTime * Second,
    end: openTime + endTime * Second,
  }));

/** The audition that is on; of two that touch, the earlier one. */
export const auditionAt = (openTime: number, now: number): Window | undefined =>
  auditionsFrom(openTime).find(({ start, end }) => start <= now && now <= end);

// Acts and their pay

type Act = Pick<RowOf<typeof buildingStarPlayStageRef>, 'needMood' | 'needActive' | 'needTire'>;

/** What of her spirits keeps her from beginning an act. */
export const unfitFor = ({ needMood, needActive, needTire }: Act, owned: (item: number) => number): number[] => [
  ...(owned(XIN_QING) < needMood ? [XIN_QING] : []),
  ...(owned(JI_JI) < needActive ? [JI_JI] : []),
  ...(owned(PI_LAO) > needTire ? [PI_LAO] : []),
];

export const isFitFor = (act: Act, owned: (item: number) => number): boolean => unfitFor(act, owned).length === 0;

const [ACTS, STARS] = [3, 3];

/** What a show pays for its stars: once the base with one for each act, half as much again with all. */
export const payFor = (base: number, stars: number): number =>
  Math.floor((base * (ACTS * STARS + stars)) / (ACTS * STARS + ACTS));

/** "40~60" */
export const payRange = (base: number): string => `${payFor(base, ACTS)}~${payFor(base, ACTS * STARS)}`;

/** With so many per cent more. */
export const raised = (value: number, percent: number): number => share(value, 10_000 + percent * 100);

// Rests and popularity

/** What she has less of after a rest is fatigue. */
export const signOf = (item: number): '-' | '+' => (item === PI_LAO ? '-' : '+');

/** What a friend adds to a rest; nothing where no row holds how close they are. */
export const friendBonus = (
  type: number,
  friendValue: number,
): RowOf<typeof buildingStarRestFriendEffectRef> | undefined =>
  rows(buildingStarRestFriendEffectRef).find((row) => row.type === type && rangeHolds(row.range, friendValue));

/** The highest level that so many points reach. */
export const levelFor = (points: number): number =>
  rows(buildingStarLevelRef).findLast(({ needCount }) => needCount <= points)?.refId ?? 1;

/** So many whole shows in a season bring this; they are played behind the stage. */
export const SEASON_TASK = { goal: 3, reward: `1_${StarCurrency}_20,1_200068_2`, way: 11902 };
