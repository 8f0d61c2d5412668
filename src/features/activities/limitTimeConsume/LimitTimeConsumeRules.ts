import type { RowOf } from '#data/ref/table';
import type {
  kfLimitRankExchangeRef,
  kfLimitRankRewardRef,
  kfLimitRankShopRef,
  limitRankActivityPointsRef,
  limitRankActivityRankRef,
  limitRankActivityShopRef,
} from './tables';

/** Item in a cross-server contest's shop. `Far…` stands for cross-server contests, `Home…` for all others. */
type FarWare = RowOf<typeof kfLimitRankShopRef>;
/** Item in a contest's shop, such as a lamp. Only cross-server contests define `score` and `vipExp`. */
export type ContestWare = RowOf<typeof limitRankActivityShopRef> & Partial<Pick<FarWare, 'score' | 'vipExp'>>;
/** Reward that players can get in exchange for contest points, with its price and limit */
export type ContestExchange = RowOf<typeof limitRankActivityPointsRef> | RowOf<typeof kfLimitRankExchangeRef>;
type HomeBand = RowOf<typeof limitRankActivityRankRef>;
type FarBand = Omit<RowOf<typeof kfLimitRankRewardRef>, 'designation'> & { readonly designation?: string };

/** Item id of the points that players exchange for rewards in cross-server contests. */
export const CROSS_SERVER_POINTS = 212206;
/** Item id that stands for the gained score in responses of cross-server contests. Players never own this item. */
export const CROSS_SERVER_SCORE = 212205;

/** Id of an exchange offer in messages: "type_sort" */
export const exchangeKey = ({ type, sort }: ContestExchange): string => `${type}_${sort}`;

/** Converts a table row to rewards for a range of ranks. In some tables, `maxRank` is the best rank. */
export const toRewardBand = ({ maxRank, minRank, reward, designation }: HomeBand | FarBand) => ({
  rank: `${Math.min(minRank, maxRank)}_${Math.max(minRank, maxRank)}`,
  reward: [reward, designation].filter(Boolean).join(','),
});

/** Whether a shop item is free: the item has no price, and today's payments have reached its `vipExp`. */
export const isFreeForPayer = (
  { price, vipExp = 0 }: Pick<ContestWare, 'price' | 'vipExp'>,
  charged: number,
): boolean => !price && charged >= vipExp;
