import type { RowOf } from '#data/ref/table';
import { NOT_FOR_SALE } from '#features/activities/activity/RowRules';
import { joinTitleAndReward } from '#features/contests/rankContest/ContestRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { specialCodeExchangeRef, specialCodeShopDirectRef, specialCodeShopRef } from './tables';

/**
 * Id of the tokens that players exchange for the outfit. The functions below convert rows of the event's tables to the
 * column names that all activities share.
 */

export const CLOTHING_ACTIVITY_TOKEN = eCURRENCY_INITIAL_TYPE.QING_LUAN_COIN;

/** VIP experience that the player must gain by payments on one day to get that day's free gift. */
const CHARGE_FOR_GIFT = 60;

type Ware = RowOf<typeof specialCodeShopRef>;

export const isWareForSale = ({ type }: Ware): boolean => type === 1;
export const toClothingWare = ({ idRef: refId, cost: price, canBuyLimit: most, ...row }: Ware) => ({
  ...row,
  refId,
  price,
  most: most || NOT_FOR_SALE,
});
export const toFreeWare = ({ idRef: refId, freeTime, ...row }: Ware) => ({
  ...row,
  refId,
  price: '',
  most: freeTime || NOT_FOR_SALE,
});
export const toPaymentGift = (row: Ware) => ({ ...toFreeWare(row), most: 1, charge: CHARGE_FOR_GIFT });

export const toDailyPack = ({ cost: price, limitCount: most, ...row }: RowOf<typeof specialCodeShopDirectRef>) => ({
  ...row,
  price,
  most: most || NOT_FOR_SALE,
});

export const isSuitExchange = ({ type }: RowOf<typeof specialCodeExchangeRef>): boolean => type === 1;
export const toClothingExchange = (row: RowOf<typeof specialCodeExchangeRef>) => ({
  ...row,
  price: row.needActive,
  most: isSuitExchange(row) ? 1 : row.exchangeCount,
});

interface Prize {
  readonly reward: string;
  /** Title that the player gets in addition to `reward`, in the same format. */
  readonly designation: string;
}

export const addTitleToReward = <P extends Prize>(row: P): P => ({
  ...row,
  reward: joinTitleAndReward(row.designation, row.reward),
});
