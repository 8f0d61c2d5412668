import { share } from '#framework/util/share';

/** Shop levels that unlock the four partner positions. */
export const POSITION_LEVELS = [1, 5, 10, 15] as const;

/** Columns of `industryLevelRef` that the income depends on. */
interface Level {
  readonly baseValue?: number;
  readonly singleWorkerValue?: number;
  readonly buffMultiple?: number;
}

/** Bonuses to a shop's income. Ratios are in ten-thousandths. */
export interface IncomeBonus {
  /** Fixed income per minute that `ratio` and `flowers` raise, such as the income from furniture. */
  readonly extra?: number;
  /** Sum of all relative bonuses except `flowers`. */
  readonly ratio?: number;
  /** Income per minute from the partners in the shop. The bonus `flowers` applies to it, the bonus `ratio` doesn't. */
  readonly partners?: number;
  readonly flowers?: number;
}

const WHOLE = 10_000;

/** Computes a shop's money per minute, rounded down. Adds ratios as integers to avoid floating-point errors. */
export function shopIncome(
  level: Level | null | undefined,
  workers: number,
  { extra = 0, ratio = 0, partners = 0, flowers = 0 }: IncomeBonus = {},
): number {
  const { baseValue = 0, singleWorkerValue = 0, buffMultiple = 0 } = level ?? {};
  const all = WHOLE + Math.round(WHOLE * buffMultiple) + ratio;
  const income = ((baseValue + workers * singleWorkerValue + extra) * all) / WHOLE + Math.floor(partners);
  return share(income, WHOLE + flowers);
}

/** Money per minute from the furniture of a shop. Every owned piece counts, placed or not. */
export const sumFurnitureIncome = (
  owned: readonly { readonly slotId?: number; readonly attr?: number }[],
  shopOf: (slot: number) => number | undefined,
  shop: number,
): number => owned.reduce((sum, { slotId = 0, attr = 0 }) => (shopOf(slotId) === shop ? sum + attr : sum), 0);

/**
 * Prices of workers in one range: after the previous row's `refId`, up to this row's `refId`. Column "b1" is for shop
 * 1: "10_200" means that the first worker of the range costs 210, the second 220, and so on.
 */
export type WorkerPriceRow = { readonly refId?: number } & Readonly<Record<string, unknown>>;

/** Price of each worker of a shop, in the order of hiring. */
export function workerPrices(bands: readonly WorkerPriceRow[], shop: number): number[] {
  const prices: number[] = [];
  for (const band of bands) {
    const below = prices.length;
    const [step = 0, base = 0] = String(band[`b${shop}`] ?? '')
      .split('_')
      .map(Number);
    for (let worker = below + 1; worker <= (band.refId ?? 0); worker++) prices.push((worker - below) * step + base);
  }
  return prices;
}

/** Total price of hiring `count` more workers for a shop. `discount` is the guild's discount in ten-thousandths. */
export const hiringCost = (prices: readonly number[], workers: number, count: number, discount = 0): number =>
  share(
    prices.slice(workers, workers + count).reduce((sum, price) => sum + price, 0),
    WHOLE - discount,
  );

/** Number of workers that the player can hire with `money`, at most `wanted`. */
export function affordableWorkerCount(
  prices: readonly number[],
  workers: number,
  wanted: number,
  money: number,
  discount = 0,
): number {
  const most = Math.min(wanted, prices.length - workers);
  let count = 0;
  while (count < most && hiringCost(prices, workers, count + 1, discount) <= money) count++;
  return count;
}

/** Level that the previous shop must reach before this shop is for sale; 0 for the first shop. */
export const shopUnlockLevel = (shop: number): number => (shop === 1 ? 0 : 2 * shop - 1);

/** Finds the reward of an event for the player's level. `levelRange` is "from_to", including both levels. */
export const findEventReward = <R extends { readonly eventRefId?: number; readonly levelRange?: string }>(
  rows: readonly R[],
  event: number,
  playerLevel: number,
): R | undefined =>
  rows.find(({ eventRefId, levelRange = '' }) => {
    const [from = 0, to = 0] = levelRange.split('_').map(Number);
    return eventRefId === event && from <= playerLevel && playerLevel <= to;
  });
