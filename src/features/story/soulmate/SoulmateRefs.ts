import { getConstantRefNumber } from '#data/ref/constants';
import { refs } from '#data/ref/refs';
import { soulmateClothingRef, soulmateRef } from './tables';

export const SoulmateRefMgr = refs(soulmateRef, { id: 'getSoulmateRefById' });

export const SoulmateClothingRefMgr = refs(soulmateClothingRef, { id: 'getSoulmateClothingRefById' });

/** Clothes of the soulmate in a player's home. If the player has invited none, the default soulmate is shown. */
export function homeSoulmateClothes(chosen: { readonly clothingRefId: number } | null | undefined): number {
  if (chosen) return chosen.clothingRefId;
  const first = getConstantRefNumber('SOULMATE_DEFAULT_FAVORITE_ID');
  return SoulmateRefMgr.it.getSoulmateRefById(first)?.clothingRefId ?? 0;
}
