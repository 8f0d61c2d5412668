import { refs } from '#data/ref/refs';
import { soulmateClothingRef, soulmateRef } from './tables';

export const SoulmateRefMgr = refs(soulmateRef, { id: 'getSoulmateRefById' });

export const SoulmateClothingRefMgr = refs(soulmateClothingRef, { id: 'getSoulmateClothingRefById' });
