import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { bigFourTalentExchangeRef } from './tables';

export type BigFourTalentExchangeRef = RowOf<typeof bigFourTalentExchangeRef>;

/** `getAllRefs` gives the rows of a page. */
export const BigFourTalentExchangeRefMgr = refs(bigFourTalentExchangeRef, {
  id: 'getBigFourTalentExchangeRefById',
  by: { getAllRefs: 'type' },
});
