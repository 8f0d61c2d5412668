import type { RowOf } from '#data/ref/table';
import type { selectShopItemRef, selectShopRef } from './tables';

/** Pack with slots for items that the player selects, and with a fixed reward. */
export type CustomPack = RowOf<typeof selectShopRef>;
/** Item that the player can select for a pack. */
export type PackCandidate = RowOf<typeof selectShopItemRef>;

/** Grades of the selectable items in a pack. A grade is a group of items from which the player selects some. */
export const PACK_GRADES = [1, 2, 3] as const;
export type PackGrade = (typeof PACK_GRADES)[number];

/** Number of items that the player selects from one grade of a pack. The design tables call the grade `order`. */
export const getOrderSelectCount = (pack: CustomPack, grade: PackGrade): number => pack[`selectReward${grade}`];

/** Total number of items that the player selects for a pack. */
export const packSlotCount = (pack: CustomPack): number =>
  PACK_GRADES.reduce((sum, grade) => sum + getOrderSelectCount(pack, grade), 0);

/** Adds an item to a pack's selection. If its grade is full, replaces the oldest selected item of that grade. */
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

/** Arranges selected items in a pack's slots by grade (group of items): 1, 2, 3. An empty slot is null. */
export const arrangePicks = (picks: readonly PackCandidate[], pack: CustomPack): (PackCandidate | null)[] =>
  PACK_GRADES.flatMap((grade) => {
    const own = picks.filter(({ order }) => order === grade);
    return Array.from({ length: getOrderSelectCount(pack, grade) }, (_, i) => own[i] ?? null);
  });

/** Whether all slots of a pack are filled with different items that the pack offers for these slots. */
export const isSelectionComplete = (picks: readonly PackCandidate[], pack: CustomPack): boolean =>
  new Set(picks).size === packSlotCount(pack) &&
  picks.length === packSlotCount(pack) &&
  picks.every(({ shopId }) => shopId === pack.refId) &&
  arrangePicks(picks, pack).every(Boolean);
