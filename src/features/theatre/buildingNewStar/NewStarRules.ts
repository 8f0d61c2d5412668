import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { rangeContains } from '#features/theatre/buildingStar/BuildingStarRules';
import { Second } from '#framework/constants';
import { share } from '#framework/util/share';
import {
  buildingStarNewPartnerEffectRef,
  buildingStarNewRankRef,
  buildingStarNewRankRewardRef,
  buildingStarNewTimeRef,
} from './tables';

const [AUDITION, DRAMA] = [1, 2];

type Times = Pick<RowOf<typeof buildingStarNewTimeRef>, 'startTime' | 'endTime'>;

export interface TimePeriod {
  readonly start: number;
  readonly end: number;
}

/** Start and end time of the week's auditions or play. `end` is exclusive. Without a `row`, the period is empty. */
export const phasePeriod = (row: Times | undefined, weekStart: number): TimePeriod => ({
  start: weekStart + (row?.startTime ?? 0) * Second,
  end: weekStart + (row?.endTime ?? 0) * Second,
});

/** Time of the week in which players can play audition matches. The play comes afterwards, see `dramaPeriod`. */
export const auditionPeriod = (weekStart: number): TimePeriod =>
  phasePeriod(rows(buildingStarNewTimeRef).get(AUDITION), weekStart);
/** Time of the week in which players who won a role in the auditions can perform the play. */
export const dramaPeriod = (weekStart: number): TimePeriod =>
  phasePeriod(rows(buildingStarNewTimeRef).get(DRAMA), weekStart);
/** Whether `now` is in the period. The end doesn't belong to the period. */
export const isInPeriod = ({ start, end }: TimePeriod, now: number): boolean => start <= now && now < end;

/** Finds a backstage partner's score bonus. `labels` counts the partner's traits that suit the week's play. */
export const findPartnerBonus = (
  labels: number,
  star: number,
  quality: number,
): RowOf<typeof buildingStarNewPartnerEffectRef> | undefined =>
  rows(buildingStarNewPartnerEffectRef).find(
    (row) => row.lableNum === labels && row.star === star && row.qual === quality,
  );

/** Counts a partner's traits (`own`) that the week's play prefers (`wanted`). Both are comma-separated ids. */
export function matchingLabelCount(wanted: string, own: string): number {
  const has = own.split(',');
  return wanted.split(',').filter((label) => label && has.includes(label)).length;
}

const WHOLE = 10_000;

/** Outfit score including the bonuses of the backstage partners, which are given in hundredths of a percent. */
export const lineUpScore = (clothingScore: number, additions: readonly number[]): number =>
  share(
    clothingScore,
    additions.reduce((sum, one) => sum + one, WHOLE),
  );

type Role = RowOf<typeof buildingStarNewRankRef>;

/** Best role for a player with this rank and heat (points from audition matches). Rank 0 means unranked. */
export const findBestRole = (place: number, heat: number): Role | undefined =>
  rows(buildingStarNewRankRef).find((role) => place > 0 && place <= lastRankOfRole(role) && heat >= role.heat);

/** Last rank that can get the role: 10 if `rank` is "4#10". */
export const lastRankOfRole = ({ rank }: Pick<Role, 'rank'>): number => Number(rank.split('#')[1] ?? 0);

/** Reward row for the rank `place`; undefined if the rank has no reward. */
export const findRankReward = (place: number): RowOf<typeof buildingStarNewRankRewardRef> | undefined =>
  rows(buildingStarNewRankRewardRef).find(({ rank }) => rangeContains(rank, place));
