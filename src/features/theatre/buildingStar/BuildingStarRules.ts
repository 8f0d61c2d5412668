import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { share } from '#framework/util/share';
import type { buildingStarPlayStageRef } from './tables';
import { buildingStarAuditionRef, buildingStarLevelRef, buildingStarRestFriendEffectRef } from './tables';

export const { XIN_QING, JI_JI, PI_LAO, ZI_MING, StarCurrency, BUILDING_STAR_TI_LI } = eCURRENCY_INITIAL_TYPE;

/** Joins ids in pairs for lists with two per row: "1,2", "3,4", "5". */
export const joinPairs = (ids: readonly number[]): string[] =>
  ids.flatMap((id, i) => (i % 2 ? [] : ids.slice(i, i + 2).join()));

/** Whether a range such as "4#10" contains a value. Both ends are included. */
export function rangeContains(range: string, value: number): boolean {
  const [from = Number.NaN, to = Number.NaN] = range.split('#').map(Number);
  return from <= value && value <= to;
}

// Season

interface AuditionWindow {
  readonly refId: number;
  readonly start: number;
  readonly end: number;
}

export const seasonAuditions = (openTime: number): AuditionWindow[] =>
  rows(buildingStarAuditionRef).map(({ refId, startTime, endTime }) => ({
    refId,
    start: openTime + startTime * Second,
    end: openTime + endTime * Second,
  }));

/** Audition that is open at a time. Both ends are included, so the earlier one wins if two auditions touch. */
export const openAuditionAt = (openTime: number, now: number): AuditionWindow | undefined =>
  seasonAuditions(openTime).find(({ start, end }) => start <= now && now <= end);

// Acts and their pay

type Act = Pick<RowOf<typeof buildingStarPlayStageRef>, 'needMood' | 'needActive' | 'needTire'>;

/** Ids of the items that keep the player from starting an act: too little mood or enthusiasm, or too much fatigue. */
export const actBlockers = ({ needMood, needActive, needTire }: Act, owned: (item: number) => number): number[] => [
  ...(owned(XIN_QING) < needMood ? [XIN_QING] : []),
  ...(owned(JI_JI) < needActive ? [JI_JI] : []),
  ...(owned(PI_LAO) > needTire ? [PI_LAO] : []),
];

export const canStartAct = (act: Act, owned: (item: number) => number): boolean => actBlockers(act, owned).length === 0;

const [ACTS, STARS] = [3, 3];

/** Pay for a play by its total stars: `base` with one star in each act, 1.5 times as much with all stars. */
export const payForStars = (base: number, stars: number): number =>
  Math.floor((base * (ACTS * STARS + stars)) / (ACTS * STARS + ACTS));

/** Lowest and highest pay for a play, e.g. "40~60". */
export const payRangeLabel = (base: number): string => `${payForStars(base, ACTS)}~${payForStars(base, ACTS * STARS)}`;

/** Increases a value by a percentage. */
export const addPercent = (value: number, percent: number): number => share(value, 10_000 + percent * 100);

// Rests and popularity

/** Sign of a rest's effect on an item: resting reduces fatigue and increases the others. */
export const restEffectSign = (item: number): '-' | '+' => (item === PI_LAO ? '-' : '+');

/** Bonus for resting with a friend, by closeness; undefined if no row fits. */
export const friendBonus = (
  type: number,
  friendValue: number,
): RowOf<typeof buildingStarRestFriendEffectRef> | undefined =>
  rows(buildingStarRestFriendEffectRef).find((row) => row.type === type && rangeContains(row.range, friendValue));

/** Highest popularity level that the points reach. */
export const popularityLevelAt = (points: number): number =>
  rows(buildingStarLevelRef).findLast(({ needCount }) => needCount <= points)?.refId ?? 1;

/** Task of each season: number of plays to finish, reward, and navigation target. */
export const SEASON_TASK = { goal: 3, reward: `1_${StarCurrency}_20,1_200068_2`, way: 11902 };
