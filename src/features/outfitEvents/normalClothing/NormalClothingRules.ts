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

/** Rules of outfit events whose pieces are exchanged in a fixed order, used by the client and the local server. */

export const NORMAL_CLOTHING_TOKEN = eCURRENCY_INITIAL_TYPE.NORMAL_CLOTHING_COIN;

export enum Place {
  suit = 1,
  piece = 2,
  shop = 3,
}

/** Maximum number of purchases: 0 for no limit, `NOT_FOR_SALE` for goods that can't be bought. */
const purchaseLimit = (limit: number, buyType: ShopItemBuyType): number =>
  buyType === ShopItemBuyType.NO_LIMIT ? 0 : limit || NOT_FOR_SALE;

export const toNormalClothingTask = (row: RowOf<typeof normalClothingTaskRef>) => ({
  ...row,
  finishCondition: { ...row.finishCondition, target: row.targetValue },
});
/** Pieces of the suit can be exchanged only once, regardless of their `exchangeCount`. */
export const toNormalClothingExchange = (row: RowOf<typeof normalClothingExchangeRef>) => ({
  ...row,
  price: row.needActive,
  most: row.place === Place.piece ? 1 : row.exchangeCount,
});
export const toNormalClothingWare = ({ idRef: refId, cost: price, ...row }: RowOf<typeof normalClothingShopRef>) => ({
  ...row,
  refId,
  price,
  most: purchaseLimit(row.canBuyLimit, row.buyType),
});

const [FOR_MONEY, FOR_THINGS] = [1, 2];

/** Packs whose `type` and `productId` contradict each other can't be bought, because their price is unclear. */
export const toNormalClothingPack = ({ cost, resetType: buyType, ...row }: RowOf<typeof normalClothingDirectRef>) => ({
  ...row,
  price: row.type === FOR_THINGS ? cost : '',
  buyType,
  most: (row.type === FOR_MONEY) === row.productId > 0 ? purchaseLimit(row.limitCount, buyType) : NOT_FOR_SALE,
});

export const toNormalClothingBand = ({ rank1, rank2, ...row }: RowOf<typeof normalClothingRankRef>) =>
  addTitleToReward({ ...row, rank: `${rank1}_${rank2}` });

interface Piece {
  readonly refId: number;
  readonly most: number;
}

/** First piece that the player hasn't exchanged yet. Only this one is available, because pieces have a fixed order. */
export const nextPiece = <P extends Piece>(pieces: readonly P[], count: (refId: number) => number): P | undefined =>
  pieces.find(({ refId }) => count(refId) === 0);
