import type { RowOf } from '#data/ref/table';
import type { selectShopItemRef, selectShopRef } from './tables';

/** Pack whose items the player selects, apart from a fixed reward. */

export type CustomPack = RowOf<typeof selectShopRef>;
export type PackCandidate = RowOf<typeof selectShopItemRef>;

export const PACK_GRADES = [1, 2, 3] as const;
export type PackGrade = (typeof PACK_GRADES)[number];

/** Number of items that the player selects from a grade. */
export const getOrderSelectCount = (pack: CustomPack, grade: PackGrade): number => pack[`selectReward${grade}`];

export const slotCount = (pack: CustomPack): number =>
  PACK_GRADES.reduce((sum, grade) => sum + getOrderSelectCount(pack, grade), 0);

/**
 * Adds a candidate to the selection. In a full grade it replaces the oldest pick. Returns the same array if nothing
 * changes.
 */
export function addPick(
  picks: readonly PackCandidate[],
  candidate: PackCandidate,
  pack: CustomPack,
): readonly PackCandidate[] {
  const most = getOrderSelectCount(pack, candidate.order as PackGrade);
  if (most === 0 || picks.includes(candidate)) return picks;
  const sameGrade = picks.filter(({ order }) => order === candidate.order);
  const oldest = sameGrade.length >= most ? sameGrade[0] : undefined;
  return [...picks.filter((one) => one !== oldest), candidate];
}

/** Arranges the picks in the slots of a pack, grade by grade. Null is an empty slot. */
export const arrangePicks = (picks: readonly PackCandidate[], pack: CustomPack): (PackCandidate | null)[] =>
  PACK_GRADES.flatMap((grade) => {
    const own = picks.filter(({ order }) => order === grade);
    return Array.from({ length: getOrderSelectCount(pack, grade) }, (_, i) => own[i] ?? null);
  });

/** Whether each slot is filled, with a different candidate of the right pack and grade. */
export const isSelectionComplete = (picks: readonly PackCandidate[], pack: CustomPack): boolean =>
  new Set(picks).size === slotCount(pack) &&
  picks.length === slotCount(pack) &&
  picks.every(({ shopId }) => shopId === pack.refId) &&
  arrangePicks(picks, pack).every(Boolean);
