import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { share } from '#framework/util/share';
import type { buildingStarPlayStageRef } from './tables';
import { buildingStarAuditionRef, buildingStarLevelRef, buildingStarRestFriendEffectRef } from './tables';

export const { XIN_QING, JI_JI, PI_LAO, ZI_MING, StarCurrency, BUILDING_STAR_TI_LI } = eCURRENCY_INITIAL_TYPE;

/** Joins ids in pairs for lists with two items per row: "1,2", "3,4", "5". */
export const joinPairs = (ids: readonly number[]): string[] =>
  ids.flatMap((id, i) => (i % 2 ? [] : ids.slice(i, i + 2).join()));

/** Whether a range such as "4#10" contains a value. Both ends are included. */
export function rangeContains(range: string, value: number): boolean {
  const [from = Number.NaN, to = Number.NaN] = range.split('#').map(Number);
  return from <= value && value <= to;
}

// Auditions of a season

interface AuditionWindow {
  readonly refId: number;
  readonly start: number;
  readonly end: number;
}

/** Auditions of the season that began at `openTime`. */
export const seasonAuditions = (openTime: number): AuditionWindow[] =>
  rows(buildingStarAuditionRef).map(({ refId, startTime, endTime }) => ({
    refId,
    start: openTime + startTime * Second,
    end: openTime + endTime * Second,
  }));

/** Audition that is open at the time `now`. If one ends exactly when the next begins, returns the earlier one. */
export const openAuditionAt = (openTime: number, now: number): AuditionWindow | undefined =>
  seasonAuditions(openTime).find(({ start, end }) => start <= now && now <= end);

// Acts and pay

type Act = Pick<RowOf<typeof buildingStarPlayStageRef>, 'needMood' | 'needActive' | 'needTire'>;

/** Ids of the values that keep the player from starting an act: too little mood or enthusiasm, or too much fatigue. */
export const actBlockers = ({ needMood, needActive, needTire }: Act, owned: (item: number) => number): number[] => [
  ...(owned(XIN_QING) < needMood ? [XIN_QING] : []),
  ...(owned(JI_JI) < needActive ? [JI_JI] : []),
  ...(owned(PI_LAO) > needTire ? [PI_LAO] : []),
];

/** Whether mood, enthusiasm and fatigue allow an act. `owned` returns these values by item id. */
export const canStartAct = (act: Act, owned: (item: number) => number): boolean => actBlockers(act, owned).length === 0;

const [ACTS, STARS] = [3, 3];

/** Pay for a play, by the player's total stars. One star in each act earns `base`, all stars earn 1.5 times as much. */
export const payForStars = (base: number, stars: number): number =>
  Math.floor((base * (ACTS * STARS + stars)) / (ACTS * STARS + ACTS));

/** Lowest and highest pay for a play, e.g. "40~60". */
export const payRangeLabel = (base: number): string => `${payForStars(base, ACTS)}~${payForStars(base, ACTS * STARS)}`;

/** Adds a percentage to a value. The result is rounded down. */
export const addPercent = (value: number, percent: number): number => share(value, 10_000 + percent * 100);

// Rest breaks and popularity

/** Sign for the effect of a rest break: resting reduces fatigue, but increases mood and enthusiasm. */
export const restEffectSign = (item: number): '-' | '+' => (item === PI_LAO ? '-' : '+');

/** Finds the bonus in percent (`effect`) for resting with a friend. `type` is a `BuildingStarRestType`. */
export const friendRestBonus = (
  type: number,
  friendValue: number,
): RowOf<typeof buildingStarRestFriendEffectRef> | undefined =>
  rows(buildingStarRestFriendEffectRef).find((row) => row.type === type && rangeContains(row.range, friendValue));

/** Popularity level that this many popularity points unlock. The player must claim the new level. */
export const popularityLevelAt = (points: number): number =>
  rows(buildingStarLevelRef).findLast(({ needCount }) => needCount <= points)?.refId ?? 1;

/** Task that players get in every season: number of plays to finish, reward, and navigation target. */
export const SEASON_TASK = { goal: 3, reward: `1_${StarCurrency}_20,1_200068_2`, way: 11902 };
