import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { Minute } from '#framework/constants';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { spokesmanRankRef, spokesmanRef, spokesmanRewardRef } from './tables';

/** What the spokesman may do to others, as messages name it. */
export enum ePower {
  /** No word in the street. */
  mute = 1,
  /** No flowers for anybody. */
  restriction = 2,
}

type Honours = RowOf<typeof spokesmanRewardRef>;

export const officeRow = (): RowOf<typeof spokesmanRef> => rows(spokesmanRef)[0]!;

/** How long a power holds, in milliseconds. */
export function lastsFor(power: number): number {
  const { shutupT, restrictionT } = officeRow();
  return (power === ePower.mute ? shutupT : restrictionT) * Minute;
}

const placed = <R extends { readonly min: number; readonly max: number }>(among: readonly R[], place: number) =>
  among.find(({ min, max }) => min <= place && place <= max) ?? null;

/** What a place of the wealth ranking may wear until the next settlement. */
export const honoursOf = (place: number): Honours | null => placed(rows(spokesmanRewardRef), place);

/** Head frame, bubble and title, by where each is worn. */
export function looksOf({ avatarFrame, chatFace, designation }: Honours) {
  const looks: readonly (readonly [type: CmdPlayerPersonalityType, refId: number])[] = [
    [CmdPlayerPersonalityType.avatarFrame, avatarFrame],
    [CmdPlayerPersonalityType.chatBubble, chatFace],
    [CmdPlayerPersonalityType.designation, designation],
  ];
  return looks.filter(([, refId]) => refId > 0);
}

/** The wealth points that a place in a contest brings. */
export const pointsFor = (contest: number, place: number): RowOf<typeof spokesmanRankRef> | null =>
  placed(rows(spokesmanRankRef).by('type', contest), place);

/** Each term begins and ends on one of these days of a month, when the night is over. */
const SETTLEMENT_DAYS: readonly number[] = [1, 15];
export const SETTLED_BY = 6;

export const isSettlementDay = (date: Date): boolean => SETTLEMENT_DAYS.includes(date.getUTCDate());
/** `date` has the server's own time as its UTC fields. Until somebody is named nobody stands on the square. */
export const isSettling = (date: Date): boolean => isSettlementDay(date) && date.getUTCHours() < SETTLED_BY;
