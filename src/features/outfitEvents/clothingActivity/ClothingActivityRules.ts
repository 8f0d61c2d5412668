import type { RowOf } from '#data/ref/table';
import { NONE } from '#features/activities/activity/RowRules';
import { withTitle } from '#features/contests/rankContest/ContestRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { specialCodeExchangeRef, specialCodeShopDirectRef, specialCodeShopRef } from './tables';

/** What client and world agree on about the event of the blue phoenix: its tables in the words of all activities. */

export const TOKEN = eCURRENCY_INITIAL_TYPE.QING_LUAN_COIN;

/** Whoever pays as much VIP experience on a day is given something. */
const CHARGE_FOR_GIFT = 60;

type Ware = RowOf<typeof specialCodeShopRef>;

export const isSold = ({ type }: Ware): boolean => type === 1;
export const wareOf = ({ idRef: refId, cost: price, canBuyLimit: most, ...row }: Ware) => ({
  ...row,
  refId,
  price,
  most: most || NONE,
});
export const freeOf = ({ idRef: refId, freeTime, ...row }: Ware) => ({
  ...row,
  refId,
  price: '',
  most: freeTime || NONE,
});
export const giftOf = (row: Ware) => ({ ...freeOf(row), most: 1, charge: CHARGE_FOR_GIFT });

export const directOf = ({ cost: price, limitCount: most, ...row }: RowOf<typeof specialCodeShopDirectRef>) => ({
  ...row,
  price,
  most: most || NONE,
});

export const isSuit = ({ type }: RowOf<typeof specialCodeExchangeRef>): boolean => type === 1;
export const exchangeOf = (row: RowOf<typeof specialCodeExchangeRef>) => ({
  ...row,
  price: row.needActive,
  most: isSuit(row) ? 1 : row.exchangeCount,
});

interface Prize {
  readonly reward: string;
  /** A title that comes with it. */
  readonly designation: string;
}

export const prizeOf = <P extends Prize>(row: P): P => ({
  ...row,
  reward: withTitle(row.designation, row.reward),
});
