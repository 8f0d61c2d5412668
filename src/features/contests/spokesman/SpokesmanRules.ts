import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { Minute } from '#framework/constants';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { spokesmanRankRef, spokesmanRef, spokesmanRewardRef } from './tables';

/** Penalties that the spokesman can impose on other players, with the values of the protocol. */
export enum PenaltyType {
  /** Chat ban: no messages in the public chat. */
  mute = 1,
  /** Flower ban: the player can't give flowers to other players. */
  restriction = 2,
}

type Honours = RowOf<typeof spokesmanRewardRef>;

export const spokesmanConfig = (): RowOf<typeof spokesmanRef> => rows(spokesmanRef)[0]!;

/** Duration of a penalty in milliseconds. */
export function penaltyDuration(power: number): number {
  const { shutupT, restrictionT } = spokesmanConfig();
  return (power === PenaltyType.mute ? shutupT : restrictionT) * Minute;
}

const placed = <R extends { readonly min: number; readonly max: number }>(among: readonly R[], place: number) =>
  among.find(({ min, max }) => min <= place && place <= max) ?? null;

/** Avatar frame, chat bubble and title for a rank in the wealth ranking. Players keep them for one term. */
export const wealthRankHonours = (place: number): Honours | null => placed(rows(spokesmanRewardRef), place);

/** Lists the avatar frame, chat bubble and title as pairs of type and item id. Omits missing ones. */
export function listHonours({ avatarFrame, chatFace, designation }: Honours) {
  const looks: readonly (readonly [type: CmdPlayerPersonalityType, refId: number])[] = [
    [CmdPlayerPersonalityType.avatarFrame, avatarFrame],
    [CmdPlayerPersonalityType.chatBubble, chatFace],
    [CmdPlayerPersonalityType.designation, designation],
  ];
  return looks.filter(([, refId]) => refId > 0);
}

/** Row with the wealth points for a rank in this kind of contest; null if the rank gives none. */
export const findWealthPoints = (contest: number, place: number): RowOf<typeof spokesmanRankRef> | null =>
  placed(rows(spokesmanRankRef).by('type', contest), place);

/** Days of the month on which a term ends and the next one begins, at `SETTLEMENT_HOUR` o'clock. */
const SETTLEMENT_DAYS: readonly number[] = [1, 15];
/** Hour of the day, in server time, at which the spokesman's term ends and the next term begins. */
export const SETTLEMENT_HOUR = 6;

/** Whether a new spokesman's term begins on this day. Only reads the UTC day of the month. */
export const isSettlementDay = (date: Date): boolean => SETTLEMENT_DAYS.includes(date.getUTCDate());
/** Whether it's the night before a new spokesman is named. `date` holds the server time in its UTC fields. */
export const isSettlementNight = (date: Date): boolean => isSettlementDay(date) && date.getUTCHours() < SETTLEMENT_HOUR;
