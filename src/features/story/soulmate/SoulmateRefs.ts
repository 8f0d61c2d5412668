import { getConstantRefNumber } from '#data/ref/constants';
import { refs } from '#data/ref/refs';
import { soulmateClothingRef, soulmateRef } from './tables';

export const SoulmateRefMgr = refs(soulmateRef, { id: 'getSoulmateRefById' });

export const SoulmateClothingRefMgr = refs(soulmateClothingRef, { id: 'getSoulmateClothingRefById' });

/** Id of the clothes that the soulmate in a player's home wears: the invited soulmate or the default one. */
export function homeSoulmateClothes(chosen: { readonly clothingRefId: number } | null | undefined): number {
  if (chosen) return chosen.clothingRefId;
  const first = getConstantRefNumber('SOULMATE_DEFAULT_FAVORITE_ID');
  return SoulmateRefMgr.it.getSoulmateRefById(first)?.clothingRefId ?? 0;
}
