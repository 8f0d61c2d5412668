import type { RowOf } from '#data/ref/table';
import type { sevenHappyExchangeRef, sevenHappyRef, sevenHappyShopRef } from './tables';

/** Converts a payment reward of the carnival to the columns that all activities share. Its id is "day_amount". */

export const normalizeCarnivalCharge = ({ days: day, targetCharge: goal, ...row }: RowOf<typeof sevenHappyRef>) => ({
  ...row,
  refId: `${day}_${goal}`,
  day,
  goal,
});
/** Renames columns of a carnival pack to the names that all activities share, such as `price`. */
export const normalizeCarnivalPack = ({
  days: day,
  realPrice: price,
  canPayCount: most,
  ...row
}: RowOf<typeof sevenHappyShopRef>) => ({
  ...row,
  day,
  price,
  most,
});
/** Adds `price` and `most` to a token exchange of the carnival: the column names that all activities share. */
export const normalizeCarnivalExchange = (row: RowOf<typeof sevenHappyExchangeRef>) => ({
  ...row,
  price: row.needActive,
  most: row.exchangeCount,
});
