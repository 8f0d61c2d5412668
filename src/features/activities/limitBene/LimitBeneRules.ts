import type { RowOf } from '#data/ref/table';
import type { limitBenefitsRef } from './tables';

export type LimitedPack = RowOf<typeof limitBenefitsRef>;

/** Returns how often the player has bought a pack. */
type Bought = (refId: number) => number;

/** How often the player can still buy a pack. `bought` returns the number of purchases so far. */
export const purchasesLeft = ({ refId, maxCount }: LimitedPack, bought: Bought): number =>
  Math.max(0, maxCount - bought(refId));

/** Whether a pack is still locked, because the player hasn't bought up the packs in `preRefs`. */
export const isPackLocked = ({ preRefs }: LimitedPack, packs: readonly LimitedPack[], bought: Bought): boolean =>
  preRefs
    .split('#')
    .filter(Boolean)
    .some((refId) => packs.some((pack) => pack.refId === Number(refId) && purchasesLeft(pack, bought) > 0));

/** Whether a pack costs neither real money nor items. */
export const isFree = ({ productId, cost }: LimitedPack): boolean => productId <= 0 && cost === '';

/** Returns a sort key: free packs first, then packs for items, then packs for real money, and sold-out packs last. */
export function packSortKey(pack: LimitedPack, bought: Bought): number {
  if (purchasesLeft(pack, bought) === 0) return 4;
  if (pack.productId > 0) return 3;
  return isFree(pack) ? 1 : 2;
}
