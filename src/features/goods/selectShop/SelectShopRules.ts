import type { RowOf } from '#data/ref/table';
import type { selectShopItemRef, selectShopRef } from './tables';

/** What client and world agree on about packs that she fills herself. */

export type ChosenPack = RowOf<typeof selectShopRef>;
export type Candidate = RowOf<typeof selectShopItemRef>;

export const GRADES = [1, 2, 3] as const;
export type Grade = (typeof GRADES)[number];

/** So many of a grade go into a pack. */
export const getOrderSelectCount = (pack: ChosenPack, grade: Grade): number => pack[`selectReward${grade}`];

export const slotCount = (pack: ChosenPack): number =>
  GRADES.reduce((sum, grade) => sum + getOrderSelectCount(pack, grade), 0);

/** One more of a grade; where that is full, the oldest one gives way. */
export function pick(picks: readonly Candidate[], candidate: Candidate, pack: ChosenPack): readonly Candidate[] {
  const most = getOrderSelectCount(pack, candidate.order as Grade);
  if (most === 0 || picks.includes(candidate)) return picks;
  const sameGrade = picks.filter(({ order }) => order === candidate.order);
  const oldest = sameGrade.length >= most ? sameGrade[0] : undefined;
  return [...picks.filter((one) => one !== oldest), candidate];
}

/** The picks in their places, grade by grade; null where one is missing. */
export const slotsOf = (picks: readonly Candidate[], pack: ChosenPack): (Candidate | null)[] =>
  GRADES.flatMap((grade) => {
    const own = picks.filter(({ order }) => order === grade);
    return Array.from({ length: getOrderSelectCount(pack, grade) }, (_, i) => own[i] ?? null);
  });

/** Every place is filled, each with something else that belongs there. */
export const isWhole = (picks: readonly Candidate[], pack: ChosenPack): boolean =>
  new Set(picks).size === slotCount(pack) &&
  picks.length === slotCount(pack) &&
  picks.every(({ shopId }) => shopId === pack.refId) &&
  slotsOf(picks, pack).every(Boolean);
