import type { RowOf } from '#data/ref/table';
import type { sevenHappyExchangeRef, sevenHappyRef, sevenHappyShopRef } from './tables';

/**
 * Functions that convert rows of the carnival's tables to the column names that all activities share, used by the
 * client and the local server.
 */

export const normalizeCarnivalCharge = ({ days: day, targetCharge: goal, ...row }: RowOf<typeof sevenHappyRef>) => ({
  ...row,
  refId: `${day}_${goal}`,
  day,
  goal,
});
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
export const normalizeCarnivalExchange = (row: RowOf<typeof sevenHappyExchangeRef>) => ({
  ...row,
  price: row.needActive,
  most: row.exchangeCount,
});
