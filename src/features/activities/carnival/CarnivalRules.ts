import type { RowOf } from '#data/ref/table';
import type { sevenHappyExchangeRef, sevenHappyRef, sevenHappyShopRef } from './tables';

/** Gives a payment reward of the carnival the shared column names, and an id of day and goal, such as "3_60". */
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
