import type { RowOf } from '#data/ref/table';
import type { sevenHappyExchangeRef, sevenHappyRef, sevenHappyShopRef } from './tables';

/** The tables of the carnival in the words of all activities, for client and world. */

export const chargeOf = ({ days: day, targetCharge: goal, ...row }: RowOf<typeof sevenHappyRef>) => ({
  ...row,
  refId: `${day}_${goal}`,
  day,
  goal,
});
export const packOf = ({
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
export const exchangeOf = (row: RowOf<typeof sevenHappyExchangeRef>) => ({
  ...row,
  price: row.needActive,
  most: row.exchangeCount,
});
