import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { zeroBuyRef } from './tables';

export type ZeroBuyRef = RowOf<typeof zeroBuyRef>;

export const ZeroBuyRefMgr = refs(zeroBuyRef, { id: 'getZeroBuyRefById', all: 'getZeroBuyRefs' });
