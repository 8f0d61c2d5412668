import type { RowOf } from '#data/ref/table';
import { NOT_FOR_SALE } from '#features/activities/activity/RowRules';
import { joinTitleAndReward } from '#features/contests/rankContest/ContestRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { specialCodeExchangeRef, specialCodeShopDirectRef, specialCodeShopRef } from './tables';

/** Id of the tokens that players exchange for the outfit. */
export const CLOTHING_ACTIVITY_TOKEN = eCURRENCY_INITIAL_TYPE.QING_LUAN_COIN;

/** VIP experience that the player must gain by payments on one day to get that day's free gift. */
const CHARGE_FOR_GIFT = 60;

type Ware = RowOf<typeof specialCodeShopRef>;

/** Whether goods in the event's shop have a price. All others are gifts for players who have paid real money today. */
export const isWareForSale = ({ type }: Ware): boolean => type === 1;
/** Converts a row of the event's shop to goods with a price. `most` is the maximum number of paid purchases. */
export const toClothingWare = ({ idRef: refId, cost: price, canBuyLimit: most, ...row }: Ware) => ({
  ...row,
  refId,
  price,
  most: most || NOT_FOR_SALE,
});
/** Converts a row of the event's shop to free goods. `most` is the maximum number of free purchases. */
export const toFreeWare = ({ idRef: refId, freeTime, ...row }: Ware) => ({
  ...row,
  refId,
  price: '',
  most: freeTime || NOT_FOR_SALE,
});
/** Converts a row of the event's shop to a gift that the player can claim once after payments on the same day. */
export const toPaymentGift = (row: Ware) => ({ ...toFreeWare(row), most: 1, charge: CHARGE_FOR_GIFT });

/** Converts the row of a daily pack to the column names that all activities share. */
export const toDailyPack = ({ cost: price, limitCount: most, ...row }: RowOf<typeof specialCodeShopDirectRef>) => ({
  ...row,
  price,
  most: most || NOT_FOR_SALE,
});

/** Whether the goods are a whole suit instead of a single piece. */
export const isSuitExchange = ({ type }: RowOf<typeof specialCodeExchangeRef>): boolean => type === 1;
/** Converts a row of goods for tokens to the column names that all activities share. Suits are sold only once. */
export const toClothingExchange = (row: RowOf<typeof specialCodeExchangeRef>) => ({
  ...row,
  price: row.needActive,
  most: isSuitExchange(row) ? 1 : row.exchangeCount || NOT_FOR_SALE,
});

interface Prize {
  readonly reward: string;
  /** Honorary title that the player gets in addition to `reward`, as an item: "1_itemId_1". */
  readonly designation: string;
}

/** Adds the honorary title that belongs to a rank (`designation`) to the rank's reward. */
export const addTitleToReward = <P extends Prize>(row: P): P => ({
  ...row,
  reward: joinTitleAndReward(row.designation, row.reward),
});
