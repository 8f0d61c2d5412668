import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { zeroBuyRef } from './tables';

export type ZeroBuyRef = RowOf<typeof zeroBuyRef>;

/** Her dialog has room for so many. */
const MOST = 3;

export const ZeroBuyRefMgr = refs(zeroBuyRef, { id: 'getZeroBuyRefById', all: 'getZeroBuyRefs' });

/** What she is offered; further rows of the table wait for nobody. */
export const zeroOffers = (): readonly ZeroBuyRef[] => ZeroBuyRefMgr.it.getZeroBuyRefs().slice(0, MOST);
