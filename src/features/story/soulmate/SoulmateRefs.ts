import { getConstantRefNumber } from '#data/ref/constants';
import { refs } from '#data/ref/refs';
import { soulmateClothingRef, soulmateRef } from './tables';

export const SoulmateRefMgr = refs(soulmateRef, { id: 'getSoulmateRefById' });

export const SoulmateClothingRefMgr = refs(soulmateClothingRef, { id: 'getSoulmateClothingRefById' });

/** What he wears who stands beside a lady at home. Somebody does before she has chosen, too. */
export function clothesAtHome(chosen: { readonly clothingRefId: number } | null | undefined): number {
  if (chosen) return chosen.clothingRefId;
  const first = getConstantRefNumber('SOULMATE_DEFAULT_FAVORITE_ID');
  return SoulmateRefMgr.it.getSoulmateRefById(first)?.clothingRefId ?? 0;
}
