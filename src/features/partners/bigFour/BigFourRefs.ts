import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { bigFourTalentExchangeRef } from './tables';

export type BigFourTalentExchangeRef = RowOf<typeof bigFourTalentExchangeRef>;

/** Partners that players can get in exchange for tokens. `getAllRefs` returns those on one exchange page. */
export const BigFourTalentExchangeRefMgr = refs(bigFourTalentExchangeRef, {
  id: 'getBigFourTalentExchangeRefById',
  by: { getAllRefs: 'type' },
});
