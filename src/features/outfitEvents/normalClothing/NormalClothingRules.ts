import type { RowOf } from '#data/ref/table';
import { NOT_FOR_SALE } from '#features/activities/activity/RowRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { ShopItemBuyType } from '#framework/enums/shops';
import { addTitleToReward } from '../clothingActivity/ClothingActivityRules';
import type {
  normalClothingDirectRef,
  normalClothingExchangeRef,
  normalClothingRankRef,
  normalClothingShopRef,
  normalClothingTaskRef,
} from './tables';

/** Id of the tokens that players exchange for the outfit. */
export const NORMAL_CLOTHING_TOKEN = eCURRENCY_INITIAL_TYPE.NORMAL_CLOTHING_COIN;

export enum ExchangeCategory {
  suit = 1,
  piece = 2,
  shop = 3,
}

/** Returns the maximum number of purchases: 0 means no limit, `NOT_FOR_SALE` means that the goods can't be bought. */
const purchaseLimit = (limit: number, buyType: ShopItemBuyType): number =>
  buyType === ShopItemBuyType.NO_LIMIT ? 0 : limit || NOT_FOR_SALE;

/** Copies a task's target into `finishCondition`, where all other activities have it. */
export const toNormalClothingTask = (row: RowOf<typeof normalClothingTaskRef>) => ({
  ...row,
  finishCondition: { ...row.finishCondition, target: row.targetValue },
});
/** Adds the price and the purchase limit (`most`) to goods that cost tokens. Pieces of the suit are sold only once. */
export const toNormalClothingExchange = (row: RowOf<typeof normalClothingExchangeRef>) => ({
  ...row,
  price: row.needActive,
  most: row.place === ExchangeCategory.piece ? 1 : row.exchangeCount || NOT_FOR_SALE,
});
/** Converts goods of the event's shop to the column names that all activities share. */
export const toNormalClothingWare = ({ idRef: refId, cost: price, ...row }: RowOf<typeof normalClothingShopRef>) => ({
  ...row,
  refId,
  price,
  most: purchaseLimit(row.canBuyLimit, row.buyType),
});

const [FOR_MONEY, FOR_THINGS] = [1, 2];

/** Adds the price and purchase limit (`most`) to a pack. A pack for real money without `productId` isn't sold. */
export const toNormalClothingPack = ({ cost, resetType: buyType, ...row }: RowOf<typeof normalClothingDirectRef>) => ({
  ...row,
  price: row.type === FOR_THINGS ? cost : '',
  buyType,
  most: (row.type === FOR_MONEY) === row.productId > 0 ? purchaseLimit(row.limitCount, buyType) : NOT_FOR_SALE,
});

/** Gives a reward row the range of ranks in one text, such as "4_10", and adds the title to the reward. */
export const toNormalClothingRankReward = ({ rank1, rank2, ...row }: RowOf<typeof normalClothingRankRef>) =>
  addTitleToReward({ ...row, rank: `${rank1}_${rank2}` });

interface Piece {
  readonly refId: number;
  readonly most: number;
}

/** Finds the piece that the player can get next. The pieces of a suit are only available in a fixed order. */
export const nextPiece = <P extends Piece>(pieces: readonly P[], count: (refId: number) => number): P | undefined =>
  pieces.find(({ refId }) => count(refId) === 0);
