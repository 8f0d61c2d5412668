import { getConstantRefNumber } from '#data/ref/constants';
import { refs } from '#data/ref/refs';
import { soulmateClothingRef, soulmateRef } from './tables';

export const SoulmateRefMgr = refs(soulmateRef, { id: 'getSoulmateRefById' });

export const SoulmateClothingRefMgr = refs(soulmateClothingRef, { id: 'getSoulmateClothingRefById' });

/** Id of the soulmate's clothes in a player's home. Without an invited soulmate, the default one is there. */
export function homeSoulmateClothes(chosen: { readonly clothingRefId: number } | null | undefined): number {
  if (chosen) return chosen.clothingRefId;
  const first = getConstantRefNumber('SOULMATE_DEFAULT_FAVORITE_ID');
  return SoulmateRefMgr.it.getSoulmateRefById(first)?.clothingRefId ?? 0;
}
