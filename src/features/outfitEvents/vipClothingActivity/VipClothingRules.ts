import type { RowOf } from '#data/ref/table';
import { share } from '#framework/util/share';
import type { vipClothingActivityRewardRef, vipClothingActivitySuitRef, vipClothingActivityTaskRef } from './tables';

/** Id of the tokens that players exchange for outfits. */
export const VIP_CLOTHING_TOKEN = 207009;
const WHOLE = 10_000;

interface VipDiscount {
  /** Minimum VIP level for the discount. */
  readonly level: number;
  /** Discounted price in ten-thousandths of the full price: 8000 means 80 %. */
  readonly factor: number;
}

/** Parses a VIP discount: "3_0.8" means that players pay 80 % of the price from VIP level 3 on. */
export function parseVipDiscount(text: string): VipDiscount {
  const [level = 0, factor = 1] = text.split('_').map(Number);
  return { level, factor: Math.round(factor * WHOLE) };
}

const discountPrice = (price: string, factor: number): string =>
  price.replace(/\d+$/, (count) => `${share(Number(count), factor)}`);

/** Adds the full price and the VIP price to the row of a piece. Both are the same for pieces that belong to no suit. */
export const toVipClothingPiece = (
  { cost, count: most, ...row }: RowOf<typeof vipClothingActivityRewardRef>,
  terms: VipDiscount,
) => ({
  ...row,
  most,
  oldPrice: cost,
  vipPrice: row.suitId > 0 ? discountPrice(cost, terms.factor) : cost,
});
/** Converts the row of a suit to the column names of pieces. Each suit can be bought once. */
export const toVipClothingSuit = ({
  suitRefId: refId,
  cost: vipPrice,
  ...row
}: RowOf<typeof vipClothingActivitySuitRef>) => ({
  ...row,
  refId,
  vipPrice,
  most: 1,
});

interface Priced {
  readonly oldPrice: string;
  readonly vipPrice: string;
}

/** Adds the price that the player has to pay, which depends on the VIP level. */
export const withCurrentPrice = <P extends Priced>(goods: P, vipLevel: number, { level }: VipDiscount) => ({
  ...goods,
  price: vipLevel >= level ? goods.vipPrice : goods.oldPrice,
});

export const toVipClothingTask = ({ typeDesc: typeName, ...row }: RowOf<typeof vipClothingActivityTaskRef>) => ({
  ...row,
  typeName,
});
