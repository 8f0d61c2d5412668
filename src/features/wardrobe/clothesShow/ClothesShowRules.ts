import type { RowOf } from '#data/ref/table';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { clothesShowExchangeRef } from './tables';

/** Item id of the points that each draw yields. The player exchanges them for goods. */
export const CLOTHES_SHOW_POINTS = eCURRENCY_INITIAL_TYPE.ClothesShowScore;

/** Converts a row of the exchange shop to the common format for goods, with a price and a daily limit (`most`). */
export const toClothesShowExchange = ({ costScore, count: most, ...row }: RowOf<typeof clothesShowExchangeRef>) => ({
  ...row,
  price: `1_${CLOTHES_SHOW_POINTS}_${costScore}`,
  most,
});

const GRAND_PRIZE_INDEXES = [0, 3, 6, 9];

/** Arranges the prizes on the wheel: up to four grand prizes are spread out, at indexes 0, 3, 6 and 9. */
export function arrangeWheel(ids: readonly number[], isGrand: (id: number) => boolean): number[] {
  const wheel = ids.filter((id) => !isGrand(id));
  for (const [index, id] of ids.filter(isGrand).reverse().entries())
    wheel.splice(GRAND_PRIZE_INDEXES[index] ?? 0, 0, id);
  return wheel;
}
