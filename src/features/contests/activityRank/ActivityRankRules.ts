import type { Columns, Row, RowOf, Table } from '#data/ref/table';
import { ofGroup } from '#features/contests/rankContest/ContestRules';
import { rankRange } from '#framework/util/rankRange';
import {
  kfForwardRankAccPayProcessRef,
  kfForwardRankActivityRef,
  kfForwardRankActivityScoreProcessRef,
  kfForwardRankBenefitRef,
  type kfForwardRankConfigRef,
  kfForwardRankCostProcessRef,
  kfForwardRankFlashSaleRef,
  kfForwardRankLotteryProcessRef,
  kfForwardRankLotteryRankRef,
  kfForwardRankLotteryRef,
  kfForwardRankSpecialBuyRef,
} from './tables';

/** What client and world agree on about a forward rank. */

export type Config = RowOf<typeof kfForwardRankConfigRef>;
export type Places = RowOf<typeof kfForwardRankActivityRef>;
export type Tier = RowOf<typeof kfForwardRankBenefitRef>;

type Read = <C extends Columns>(table: Table<C>) => readonly Row<C>[];

export const configNow = (configs: readonly Config[]): Config | undefined =>
  configs.find(({ activityRankOpen }) => activityRankOpen > 0);

/** The rows that count with a contest, in the words that all features have for them; none without one. */
export function rowsWith(rows: Read, config: Config | undefined) {
  const offer = <R extends { readonly nowPrice: string; readonly buyLimit: number }>(row: R) => ({
    ...row,
    price: row.nowPrice,
    most: row.buyLimit,
  });
  const flashSales = ofGroup(rows(kfForwardRankFlashSaleRef), config?.flashSaleGroup);
  return {
    places: ofGroup(rows(kfForwardRankActivityRef), config?.activityRankGroup),
    steps: ofGroup(rows(kfForwardRankActivityScoreProcessRef), config?.activityScoreGroup).map(asGoal),
    wheel: ofGroup(rows(kfForwardRankLotteryRef), config?.lotteryGroup),
    wheelPlaces: ofGroup(rows(kfForwardRankLotteryRankRef), config?.lotteryRankGroup),
    wheelSteps: ofGroup(rows(kfForwardRankLotteryProcessRef), config?.lotteryProcessGroup).map(asGoal),
    offers: ofGroup(rows(kfForwardRankSpecialBuyRef), config?.specialBuyGroup).map(offer),
    flashSales: flashSales.slice(0, 1).map(offer),
    payments: ofGroup(rows(kfForwardRankAccPayProcessRef), config?.accPayGroup).map((row) => ({
      ...row,
      goal: row.needVipExp,
    })),
    expenses: ofGroup(rows(kfForwardRankCostProcessRef), config?.accCostGroup).map((row) => ({
      ...row,
      goal: row.needCount,
    })),
    tiers: ofGroup(rows(kfForwardRankBenefitRef), config?.benefitGroup).map(offer),
  };
}

const asGoal = <R extends { readonly needScore: number }>(row: R) => ({ ...row, goal: row.needScore });

/** What brings score when it is spent. */
export const scoreItems = ({ costItemScore }: Config): { readonly id: number; readonly score: number }[] =>
  costItemScore
    .split('&')
    .filter(Boolean)
    .map((entry) => {
      const [id = 0, score = 0] = entry.split('_').map(Number);
      return { id, score };
    });

interface Step {
  readonly refId: number;
  readonly goal: number;
}
export const isReady = ({ goal, refId }: Step, now: number, taken: readonly number[]): boolean =>
  goal <= now && !taken.includes(refId);

/** The first that can be claimed or is still ahead; when all are claimed, the last. */
export const stepNow = <S extends Step>(steps: readonly S[], now: number, taken: readonly number[]): S | undefined =>
  steps.find((step) => step.goal > now || isReady(step, now, taken)) ?? steps.at(-1);

export const placeCount = (places: readonly Pick<Places, 'rank'>[]): number =>
  Math.max(0, ...places.map(({ rank }) => rankRange(rank).to));

/** Places take a score: who has less stands further down, and the place above her stays empty. -1 is for no place. */
export function seats(scores: readonly number[], places: readonly Places[]): number[] {
  let last = 0;
  return scores.map((score) => {
    const open = places.find(({ enterScore, rank }) => rankRange(rank).to > last && enterScore <= score);
    if (!open) return -1;
    last = Math.max(last + 1, rankRange(open.rank).from);
    return last;
  });
}

/** The first tier that isn't bought out; else the last. */
export const tierNow = <T extends Pick<Tier, 'refId' | 'buyLimit'>>(
  tiers: readonly T[],
  bought: (refId: number) => number,
): T | undefined => tiers.find(({ buyLimit, refId }) => bought(refId) < buyLimit) ?? tiers.at(-1);

/** How full the bar of the tiers is: each of the first four fills a quarter. */
export function tierProgress(tiers: readonly Pick<Tier, 'buyLimit'>[], bought: number): number {
  let before = 0;
  const shares = tiers.map(({ buyLimit }) => {
    const share = Math.min(Math.max(0, bought - before) / buyLimit, 1) / 4;
    before += buyLimit;
    return share;
  });
  return Math.min(
    1,
    shares.reduce((sum, share) => sum + share, 0),
  );
}
