import type { Columns, Row, RowOf, Table } from '#data/ref/table';
import { filterByGroup } from '#features/contests/rankContest/ContestRules';
import { parseRankRange } from '#framework/util/parseRankRange';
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

/** Configuration of the spending contest for one day. */
export type ForwardRankConfig = RowOf<typeof kfForwardRankConfigRef>;
/** Range of ranks in a ranking of the spending contest, with the reward and the minimum score. */
export type ForwardRankBand = RowOf<typeof kfForwardRankActivityRef>;
export type DiscountTier = RowOf<typeof kfForwardRankBenefitRef>;

type Read = <C extends Columns>(table: Table<C>) => readonly Row<C>[];

/** Finds today's configuration of the spending contest. */
export const activeForwardConfig = (configs: readonly ForwardRankConfig[]): ForwardRankConfig | undefined =>
  configs.find(({ activityRankOpen }) => activityRankOpen > 0);

/** Selects the rows of all spending contest tables that belong to a day's configuration. */
export function rowsOfConfig(rows: Read, config: ForwardRankConfig | undefined) {
  const offer = <R extends { readonly nowPrice: string; readonly buyLimit: number }>(row: R) => ({
    ...row,
    price: row.nowPrice,
    most: row.buyLimit,
  });
  const flashSales = filterByGroup(rows(kfForwardRankFlashSaleRef), config?.flashSaleGroup);
  return {
    places: filterByGroup(rows(kfForwardRankActivityRef), config?.activityRankGroup),
    steps: filterByGroup(rows(kfForwardRankActivityScoreProcessRef), config?.activityScoreGroup).map(asGoal),
    wheel: filterByGroup(rows(kfForwardRankLotteryRef), config?.lotteryGroup),
    wheelPlaces: filterByGroup(rows(kfForwardRankLotteryRankRef), config?.lotteryRankGroup),
    wheelSteps: filterByGroup(rows(kfForwardRankLotteryProcessRef), config?.lotteryProcessGroup).map(asGoal),
    offers: filterByGroup(rows(kfForwardRankSpecialBuyRef), config?.specialBuyGroup).map(offer),
    flashSales: flashSales.slice(0, 1).map(offer),
    payments: filterByGroup(rows(kfForwardRankAccPayProcessRef), config?.accPayGroup).map((row) => ({
      ...row,
      goal: row.needVipExp,
    })),
    expenses: filterByGroup(rows(kfForwardRankCostProcessRef), config?.accCostGroup).map((row) => ({
      ...row,
      goal: row.needCount,
    })),
    tiers: filterByGroup(rows(kfForwardRankBenefitRef), config?.benefitGroup).map(offer),
  };
}

const asGoal = <R extends { readonly needScore: number }>(row: R) => ({ ...row, goal: row.needScore });

/** Parses the list of items that earn contest score when the player spends them, with the score for each. */
export const parseScoreItems = ({
  costItemScore,
}: ForwardRankConfig): { readonly id: number; readonly score: number }[] =>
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
/** Whether the player can claim the reward for a goal: the goal is reached, but its reward isn't claimed yet. */
export const isGoalReady = ({ goal, refId }: Step, now: number, taken: readonly number[]): boolean =>
  goal <= now && !taken.includes(refId);

/** Goal that the view shows: the first unclaimed goal, or the last goal if all are claimed. */
export const currentStep = <S extends Step>(
  steps: readonly S[],
  now: number,
  taken: readonly number[],
): S | undefined => steps.find((step) => step.goal > now || isGoalReady(step, now, taken)) ?? steps.at(-1);

/** Number of ranks in a ranking of the spending contest, including ranks that no player has reached. */
export const rankCount = (places: readonly Pick<ForwardRankBand, 'rank'>[]): number =>
  Math.max(0, ...places.map(({ rank }) => parseRankRange(rank).to));

/** Returns the rank for each score, or -1. `scores` must be in descending order. Ranks require a minimum score. */
export function assignRanks(scores: readonly number[], places: readonly ForwardRankBand[]): number[] {
  let last = 0;
  return scores.map((score) => {
    const open = places.find(({ enterScore, rank }) => parseRankRange(rank).to > last && enterScore <= score);
    if (!open) return -1;
    last = Math.max(last + 1, parseRankRange(open.rank).from);
    return last;
  });
}

/** Current discount tier of a pack: the first tier that the player hasn't bought out, or else the last tier. */
export const currentDiscountTier = <T extends Pick<DiscountTier, 'refId' | 'buyLimit'>>(
  tiers: readonly T[],
  bought: (refId: number) => number,
): T | undefined => tiers.find(({ buyLimit, refId }) => bought(refId) < buyLimit) ?? tiers.at(-1);

/** Fill level of the progress bar with five discount tiers, from 0 (first tier) to 1 (fifth tier). */
export function tierProgress(tiers: readonly Pick<DiscountTier, 'buyLimit'>[], bought: number): number {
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
