import type { RowOf } from '#data/ref/table';
import type {
  kfLimitRankExchangeRef,
  kfLimitRankRewardRef,
  kfLimitRankShopRef,
  limitRankActivityPointsRef,
  limitRankActivityRankRef,
  limitRankActivityShopRef,
} from './tables';

/**
 * Rules that client and local server share for contests in which players buy and use items. `Home…` types belong to
 * single-server contests, `Far…` types to cross-server contests.
 */

type FarWare = RowOf<typeof kfLimitRankShopRef>;
export type ContestWare = RowOf<typeof limitRankActivityShopRef> & Partial<Pick<FarWare, 'score' | 'vipExp'>>;
export type ContestExchange = RowOf<typeof limitRankActivityPointsRef> | RowOf<typeof kfLimitRankExchangeRef>;
type HomeBand = RowOf<typeof limitRankActivityRankRef>;
type FarBand = Omit<RowOf<typeof kfLimitRankRewardRef>, 'designation'> & { readonly designation?: string };

/** Item id of the points that players exchange for rewards in cross-server contests. */
export const CROSS_SERVER_POINTS = 212206;
/** Item id that stands for the gained score in responses of cross-server contests. Players never own this item. */
export const CROSS_SERVER_SCORE = 212205;

export const exchangeKey = ({ type, sort }: ContestExchange): string => `${type}_${sort}`;

/**
 * Converts a table row to a range of ranks, such as "4_10", with the reward and title for these ranks. The best rank of
 * the range is `minRank` in some tables and `maxRank` in others.
 */
export const toRewardBand = ({ maxRank, minRank, reward, designation }: HomeBand | FarBand) => ({
  rank: `${Math.min(minRank, maxRank)}_${Math.max(minRank, maxRank)}`,
  reward: [reward, designation].filter(Boolean).join(','),
});

/**
 * Whether a shop item is free for the player: the item has no price, and the player's payments of today have reached
 * `vipExp`.
 */
export const isFreeForPayer = (
  { price, vipExp = 0 }: Pick<ContestWare, 'price' | 'vipExp'>,
  charged: number,
): boolean => !price && charged >= vipExp;
