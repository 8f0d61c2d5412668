import type { RowOf } from '#data/ref/table';
import type {
  kfLimitRankExchangeRef,
  kfLimitRankRewardRef,
  kfLimitRankShopRef,
  limitRankActivityPointsRef,
  limitRankActivityRankRef,
  limitRankActivityShopRef,
} from './tables';

/** What client and world agree on about contests of things that are bought and used, at home and between servers. */

type FarWare = RowOf<typeof kfLimitRankShopRef>;
export type Ware = RowOf<typeof limitRankActivityShopRef> & Partial<Pick<FarWare, 'score' | 'vipExp'>>;
export type Exchange = RowOf<typeof limitRankActivityPointsRef> | RowOf<typeof kfLimitRankExchangeRef>;
type HomeBand = RowOf<typeof limitRankActivityRankRef>;
type FarBand = Omit<RowOf<typeof kfLimitRankRewardRef>, 'designation'> & { readonly designation?: string };

/** What exchanges take between servers. */
export const FAR_POINTS = 212206;
/** What lamps bring there in the contest itself. */
export const FAR_SCORE = 212205;

export const exchangeKey = ({ type, sort }: Exchange): string => `${type}_${sort}`;

/** What some places win, a title with the rest. The tables name the best place of a band now first, now last. */
export const bandOfRow = ({ maxRank, minRank, reward, designation }: HomeBand | FarBand) => ({
  rank: `${Math.min(minRank, maxRank)}_${Math.max(minRank, maxRank)}`,
  reward: [reward, designation].filter(Boolean).join(','),
});

/** What has no price is for those who were charged enough today. */
export const isGiven = ({ price, vipExp = 0 }: Pick<Ware, 'price' | 'vipExp'>, charged: number): boolean =>
  !price && charged >= vipExp;
