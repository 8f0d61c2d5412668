import type { RowOf } from '#data/ref/table';
import { share } from '#framework/util/share';
import type { vipClothingActivityRewardRef, vipClothingActivitySuitRef, vipClothingActivityTaskRef } from './tables';

/** What client and world agree on about the event that is cheaper for guests of honour. */

export const TOKEN = 207009;
const WHOLE = 10_000;

interface Terms {
  /** From this VIP level on, … */
  readonly level: number;
  /** … a piece costs so many ten-thousandths. */
  readonly factor: number;
}

/** As the operators write it: "3_0.8". */
export function termsOf(text: string): Terms {
  const [level = 0, factor = 1] = text.split('_').map(Number);
  return { level, factor: Math.round(factor * WHOLE) };
}

const cheaper = (price: string, factor: number): string =>
  price.replace(/\d+$/, (count) => `${share(Number(count), factor)}`);

/** Its tables in the words of all activities. What belongs to no suit costs all the same. */
export const pieceOf = ({ cost, count: most, ...row }: RowOf<typeof vipClothingActivityRewardRef>, terms: Terms) => ({
  ...row,
  most,
  oldPrice: cost,
  vipPrice: row.suitId > 0 ? cheaper(cost, terms.factor) : cost,
});
export const suitOf = ({ suitRefId: refId, cost: vipPrice, ...row }: RowOf<typeof vipClothingActivitySuitRef>) => ({
  ...row,
  refId,
  vipPrice,
  most: 1,
});

interface Priced {
  readonly oldPrice: string;
  readonly vipPrice: string;
}

/** With what she pays. */
export const pricedFor = <P extends Priced>(goods: P, vipLevel: number, { level }: Terms) => ({
  ...goods,
  price: vipLevel >= level ? goods.vipPrice : goods.oldPrice,
});

export const questOf = ({ typeDesc: typeName, ...row }: RowOf<typeof vipClothingActivityTaskRef>) => ({
  ...row,
  typeName,
});
