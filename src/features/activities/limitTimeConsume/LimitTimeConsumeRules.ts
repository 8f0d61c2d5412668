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
 * Rules that client and local server share for contests in which players buy and use items, within a server (`Home…`)
 * and between servers (`Far…`).
 */

type FarWare = RowOf<typeof kfLimitRankShopRef>;
export type Ware = RowOf<typeof limitRankActivityShopRef> & Partial<Pick<FarWare, 'score' | 'vipExp'>>;
export type Exchange = RowOf<typeof limitRankActivityPointsRef> | RowOf<typeof kfLimitRankExchangeRef>;
type HomeBand = RowOf<typeof limitRankActivityRankRef>;
type FarBand = Omit<RowOf<typeof kfLimitRankRewardRef>, 'designation'> & { readonly designation?: string };

/** Currency for exchanges in contests between servers. */
export const CROSS_SERVER_POINTS = 212206;
/** Item that shows the gained score in responses of contests between servers. Players never own it. */
export const CROSS_SERVER_SCORE = 212205;

export const exchangeKey = ({ type, sort }: Exchange): string => `${type}_${sort}`;

/**
 * Converts a table row to a range of ranks and its reward, including the title. In some tables `minRank` is the best
 * rank of the range, in others `maxRank`.
 */
export const toRewardBand = ({ maxRank, minRank, reward, designation }: HomeBand | FarBand) => ({
  rank: `${Math.min(minRank, maxRank)}_${Math.max(minRank, maxRank)}`,
  reward: [reward, designation].filter(Boolean).join(','),
});

/** Whether the player can take an item for free: it has no price, and today's payments are high enough. */
export const isFreeForPayer = ({ price, vipExp = 0 }: Pick<Ware, 'price' | 'vipExp'>, charged: number): boolean =>
  !price && charged >= vipExp;
