import type { RowOf } from '#data/ref/table';
import type { limitBenefitsRef } from './tables';

export type Benefit = RowOf<typeof limitBenefitsRef>;

/** How many of a pack she has bought. */
type Bought = (refId: number) => number;

/** What client and world agree on about packs that wait for each other. */

export const leftOf = ({ refId, maxCount }: Benefit, bought: Bought): number => Math.max(0, maxCount - bought(refId));

/** Waits until the packs before it are sold out. */
export const isLocked = ({ preRefs }: Benefit, packs: readonly Benefit[], bought: Bought): boolean =>
  preRefs
    .split('#')
    .filter(Boolean)
    .some((refId) => packs.some((pack) => pack.refId === Number(refId) && leftOf(pack, bought) > 0));

export const isFree = ({ productId, cost }: Benefit): boolean => productId <= 0 && cost === '';

/** Free ones first, then those for things, then those for money; what is sold out comes last. */
export function orderOf(pack: Benefit, bought: Bought): number {
  if (leftOf(pack, bought) === 0) return 4;
  if (pack.productId > 0) return 3;
  return isFree(pack) ? 1 : 2;
}
