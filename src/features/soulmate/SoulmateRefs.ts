import { refs } from '#data/ref/refs';
import { soulmateRef } from './tables';

export const SoulmateRefMgr = refs(soulmateRef, { id: 'getSoulmateRefById' });
