import type { RowOf } from '#data/ref/table';
import type { rankActivityRechargeRef } from './tables';

export type ContestGiftRow = RowOf<typeof rankActivityRechargeRef>;

/** Gift in the shop of a contest, and how many of these gifts the player has already received. */
export class DyRankActivityGiftVO {
  constructor(
    readonly activityId: string,
    readonly ref: ContestGiftRow,
    readonly buyCount = 0,
  ) {}

  get isFree(): boolean {
    return !this.ref.productId && !this.ref.cost;
  }
  get isExchange(): boolean {
    return !this.ref.productId && this.ref.cost !== '';
  }
  get isRecharge(): boolean {
    return this.ref.productId > 0;
  }
  get canBuyOrTake(): boolean {
    return this.buyCount < this.ref.count;
  }
}

/** Compares gifts for sorting: available free gifts first, sold-out gifts last. */
export function compareGifts(a: DyRankActivityGiftVO, b: DyRankActivityGiftVO): number {
  const isWaiting = (gift: DyRankActivityGiftVO): number => (gift.isFree && gift.canBuyOrTake ? 0 : 1);
  const isSoldOut = (gift: DyRankActivityGiftVO): number => (gift.canBuyOrTake ? 0 : 1);
  return isWaiting(a) - isWaiting(b) || isSoldOut(a) - isSoldOut(b) || a.ref.refId - b.ref.refId;
}
