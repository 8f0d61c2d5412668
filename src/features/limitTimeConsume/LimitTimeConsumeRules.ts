import type { RowOf } from '#data/ref/table';
import type { limitRankActivityPointsRef, limitRankActivityRankRef, limitRankActivityShopRef } from './tables';

/** What client and world agree on about a contest of things that are bought and used. */

export type Ware = RowOf<typeof limitRankActivityShopRef>;
export type Exchange = RowOf<typeof limitRankActivityPointsRef>;
export type Band = RowOf<typeof limitRankActivityRankRef>;

export const exchangeKey = ({ type, sort }: Exchange): string => `${type}_${sort}`;

export const prizeOf = ({ reward, designation }: Band): string => [reward, designation].filter(Boolean).join(',');

export const isIn = ({ maxRank, minRank }: Band, place: number): boolean => maxRank <= place && place <= minRank;
