import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { zeroBuyRef } from './tables';

export type ZeroBuyRef = RowOf<typeof zeroBuyRef>;

/** Number of packs that fit into the dialog. */
const MAX_OFFERS = 3;

export const ZeroBuyRefMgr = refs(zeroBuyRef, { id: 'getZeroBuyRefById', all: 'getZeroBuyRefs' });

/** Packs with a later refund that are for sale: the first rows of the design table, as many as fit into the dialog. */
export const refundOffers = (): readonly ZeroBuyRef[] => ZeroBuyRefMgr.it.getZeroBuyRefs().slice(0, MAX_OFFERS);
