import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { bigFourTalentExchangeRef } from './tables';

export type BigFourTalentExchangeRef = RowOf<typeof bigFourTalentExchangeRef>;

/** `getAllRefs` returns the rows of one exchange page by its `type`. */
export const BigFourTalentExchangeRefMgr = refs(bigFourTalentExchangeRef, {
  id: 'getBigFourTalentExchangeRefById',
  by: { getAllRefs: 'type' },
});
