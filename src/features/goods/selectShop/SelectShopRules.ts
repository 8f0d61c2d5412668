import type { RowOf } from '#data/ref/table';
import type { selectShopItemRef, selectShopRef } from './tables';

/** Pack whose items the player selects, apart from a fixed reward. */

export type ChosenPack = RowOf<typeof selectShopRef>;
export type Candidate = RowOf<typeof selectShopItemRef>;

export const GRADES = [1, 2, 3] as const;
export type Grade = (typeof GRADES)[number];

/** Number of items that the player selects from a grade. */
export const getOrderSelectCount = (pack: ChosenPack, grade: Grade): number => pack[`selectReward${grade}`];

export const slotCount = (pack: ChosenPack): number =>
  GRADES.reduce((sum, grade) => sum + getOrderSelectCount(pack, grade), 0);

/**
 * Adds a candidate to the selection. In a full grade it replaces the oldest pick. Returns the same array if nothing
 * changes.
 */
export function pick(picks: readonly Candidate[], candidate: Candidate, pack: ChosenPack): readonly Candidate[] {
  const most = getOrderSelectCount(pack, candidate.order as Grade);
  if (most === 0 || picks.includes(candidate)) return picks;
  const sameGrade = picks.filter(({ order }) => order === candidate.order);
  const oldest = sameGrade.length >= most ? sameGrade[0] : undefined;
  return [...picks.filter((one) => one !== oldest), candidate];
}

/** Arranges the picks in the slots of a pack, grade by grade. Null is an empty slot. */
export const slotsOf = (picks: readonly Candidate[], pack: ChosenPack): (Candidate | null)[] =>
  GRADES.flatMap((grade) => {
    const own = picks.filter(({ order }) => order === grade);
    return Array.from({ length: getOrderSelectCount(pack, grade) }, (_, i) => own[i] ?? null);
  });

/** Whether each slot is filled, with a different candidate of the right pack and grade. */
export const isWhole = (picks: readonly Candidate[], pack: ChosenPack): boolean =>
  new Set(picks).size === slotCount(pack) &&
  picks.length === slotCount(pack) &&
  picks.every(({ shopId }) => shopId === pack.refId) &&
  slotsOf(picks, pack).every(Boolean);
