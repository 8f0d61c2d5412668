import { refs } from '#data/ref/refs';
import { adRewardRef } from './tables';

export const ADRewardRefMgr = refs(adRewardRef, { id: 'getADRewardRefById', all: 'getAllRefs' });
