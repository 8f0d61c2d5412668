import type { RowOf } from '#data/ref/table';
import { NONE } from '#features/activities/activity/RowRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { ShopItemBuyType } from '#framework/enums/shops';
import { prizeOf } from '../clothingActivity/ClothingActivityRules';
import type {
  normalClothingDirectRef,
  normalClothingExchangeRef,
  normalClothingRankRef,
  normalClothingShopRef,
  normalClothingTaskRef,
} from './tables';

/** What client and world agree on about an event whose pieces come one after the other. */

export const TOKEN = eCURRENCY_INITIAL_TYPE.NORMAL_CLOTHING_COIN;

export enum Place {
  suit = 1,
  piece = 2,
  shop = 3,
}

/** Its tables in the words of all activities. Without a limit, `most` is 0. */
const mostOf = (limit: number, buyType: ShopItemBuyType): number =>
  buyType === ShopItemBuyType.NO_LIMIT ? 0 : limit || NONE;

export const questOf = (row: RowOf<typeof normalClothingTaskRef>) => ({
  ...row,
  finishCondition: { ...row.finishCondition, target: row.targetValue },
});
/** A piece comes once, whatever its row says. */
export const exchangeOf = (row: RowOf<typeof normalClothingExchangeRef>) => ({
  ...row,
  price: row.needActive,
  most: row.place === Place.piece ? 1 : row.exchangeCount,
});
export const wareOf = ({ idRef: refId, cost: price, ...row }: RowOf<typeof normalClothingShopRef>) => ({
  ...row,
  refId,
  price,
  most: mostOf(row.canBuyLimit, row.buyType),
});

const [FOR_MONEY, FOR_THINGS] = [1, 2];

/** One whose type and product contradict each other is not for sale: nobody could say what it costs. */
export const packOf = ({ cost, resetType: buyType, ...row }: RowOf<typeof normalClothingDirectRef>) => ({
  ...row,
  price: row.type === FOR_THINGS ? cost : '',
  buyType,
  most: (row.type === FOR_MONEY) === row.productId > 0 ? mostOf(row.limitCount, buyType) : NONE,
});

export const bandOf = ({ rank1, rank2, ...row }: RowOf<typeof normalClothingRankRef>) =>
  prizeOf({ ...row, rank: `${rank1}_${rank2}` });

interface Piece {
  readonly refId: number;
  readonly most: number;
}

/** Pieces come in their order: the first one that she hasn't exchanged yet. */
export const nextPiece = <P extends Piece>(pieces: readonly P[], count: (refId: number) => number): P | undefined =>
  pieces.find(({ refId }) => count(refId) === 0);
