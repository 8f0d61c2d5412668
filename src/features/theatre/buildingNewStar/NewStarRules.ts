import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { rangeHolds } from '#features/theatre/buildingStar/BuildingStarRules';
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

export interface Window {
  readonly start: number;
  readonly end: number;
}

/** The end belongs to what comes next. Without a row it never opens. */
export const windowOf = (row: Times | undefined, weekStart: number): Window => ({
  start: weekStart + (row?.startTime ?? 0) * Second,
  end: weekStart + (row?.endTime ?? 0) * Second,
});

/** When there are matches, and when those who won a role play, in a week that began then. */
export const auditionWindow = (weekStart: number): Window =>
  windowOf(rows(buildingStarNewTimeRef).get(AUDITION), weekStart);
export const dramaWindow = (weekStart: number): Window => windowOf(rows(buildingStarNewTimeRef).get(DRAMA), weekStart);
export const isWithin = ({ start, end }: Window, now: number): boolean => start <= now && now < end;

/** What a partner adds; nothing where no row fits her. */
export const partnerEffect = (
  labels: number,
  star: number,
  quality: number,
): RowOf<typeof buildingStarNewPartnerEffectRef> | undefined =>
  rows(buildingStarNewPartnerEffectRef).find(
    (row) => row.lableNum === labels && row.star === star && row.qual === quality,
  );

/** How many of the wanted labels a partner has; both are ids joined by commas. */
export function matchingLabels(wanted: string, own: string): number {
  const has = own.split(',');
  return wanted.split(',').filter((label) => label && has.includes(label)).length;
}

const WHOLE = 10_000;

/** An outfit's score with what the partners behind the stage add, in hundredths of a per cent. */
export const lineUpScore = (clothingScore: number, additions: readonly number[]): number =>
  share(
    clothingScore,
    additions.reduce((sum, one) => sum + one, WHOLE),
  );

type Role = RowOf<typeof buildingStarNewRankRef>;

/** The largest role that is open to a place, for who is talked about enough. Place 0 is none. */
export const roleFor = (place: number, heat: number): Role | undefined =>
  rows(buildingStarNewRankRef).find((role) => place > 0 && place <= lastOf(role) && heat >= role.heat);

/** "4#10": 10 */
export const lastOf = ({ rank }: Pick<Role, 'rank'>): number => Number(rank.split('#')[1] ?? 0);

/** What a place wins, if it wins anything. */
export const prizeOf = (place: number): RowOf<typeof buildingStarNewRankRewardRef> | undefined =>
  rows(buildingStarNewRankRewardRef).find(({ rank }) => rangeHolds(rank, place));
