import type { RowOf } from '#data/ref/table';
import type { limitBenefitsRef } from './tables';

export type Benefit = RowOf<typeof limitBenefitsRef>;

/** Returns how many of a pack the player has bought. */
type Bought = (refId: number) => number;

/** Number of times that the player can still buy a pack. */

export const purchasesLeft = ({ refId, maxCount }: Benefit, bought: Bought): number =>
  Math.max(0, maxCount - bought(refId));

/** Whether packs that must be sold out first are still available. */
export const isPackLocked = ({ preRefs }: Benefit, packs: readonly Benefit[], bought: Bought): boolean =>
  preRefs
    .split('#')
    .filter(Boolean)
    .some((refId) => packs.some((pack) => pack.refId === Number(refId) && purchasesLeft(pack, bought) > 0));

export const isFree = ({ productId, cost }: Benefit): boolean => productId <= 0 && cost === '';

/** Sort key of a pack: free ones first, then those for items, then those for real money; sold-out ones last. */
export function packSortKey(pack: Benefit, bought: Bought): number {
  if (purchasesLeft(pack, bought) === 0) return 4;
  if (pack.productId > 0) return 3;
  return isFree(pack) ? 1 : 2;
}
