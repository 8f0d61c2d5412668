import { share } from '#framework/util/share';

/** The level from which each of a shop's four positions can be taken. */
export const POSITION_LEVELS = [1, 5, 10, 15] as const;

/** What a level is worth, as the table of levels says it. */
interface Level {
  readonly baseValue?: number;
  readonly singleWorkerValue?: number;
  readonly buffMultiple?: number;
}

/** What else adds to a shop's income. Ratios are in ten-thousandths. */
export interface Bonus {
  /** Money that comes on top before the ratios, such as that of the decoration. */
  readonly extra?: number;
  /** The sum of all ratios but that of the flowers. */
  readonly ratio?: number;
  /** What the partners who work there bring by themselves. */
  readonly partners?: number;
  readonly flowers?: number;
}

const WHOLE = 10_000;

/** Money a minute, whole. Ratios are added up as whole numbers: the result must not fall below one by a hair. */
export function shopIncome(
  level: Level | null | undefined,
  workers: number,
  { extra = 0, ratio = 0, partners = 0, flowers = 0 }: Bonus = {},
): number {
  const { baseValue = 0, singleWorkerValue = 0, buffMultiple = 0 } = level ?? {};
  const all = WHOLE + Math.round(WHOLE * buffMultiple) + ratio;
  const income = ((baseValue + workers * singleWorkerValue + extra) * all) / WHOLE + Math.floor(partners);
  return share(income, WHOLE + flowers);
}

/** Money a minute that the furniture of a shop adds: every piece that is owned counts, wherever it stands. */
export const decorationValue = (
  owned: readonly { readonly slotId?: number; readonly attr?: number }[],
  shopOf: (slot: number) => number | undefined,
  shop: number,
): number => owned.reduce((sum, { slotId = 0, attr = 0 }) => (shopOf(slotId) === shop ? sum + attr : sum), 0);

/** A band of the price table: up to worker `refId`, "step_base" for each shop under "b1", "b2" ... */
export type PriceBand = { readonly refId?: number } & Readonly<Record<string, unknown>>;

/** What each worker of a shop costs, the first one first. */
export function workerPrices(bands: readonly PriceBand[], shop: number): number[] {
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

/**
 * What the next `count` workers cost together; those beyond the last one cost nothing, since nobody comes. The guild may
 * make it cheaper, by ten-thousandths.
 */
export const hiringCost = (prices: readonly number[], workers: number, count: number, discount = 0): number =>
  share(
    prices.slice(workers, workers + count).reduce((sum, price) => sum + price, 0),
    WHOLE - discount,
  );

/** How many of the wanted workers the money is enough for. */
export function affordableWorkers(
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

/** The level that the shop before has to reach until this one can be bought; 0 for the first. */
export const levelToUnlock = (shop: number): number => (shop === 1 ? 0 : 2 * shop - 1);

/** The first row for an event whose levels "from_to" hold the player's. */
export const rewardOfEvent = <R extends { readonly eventRefId?: number; readonly levelRange?: string }>(
  rows: readonly R[],
  event: number,
  playerLevel: number,
): R | undefined =>
  rows.find(({ eventRefId, levelRange = '' }) => {
    const [from = 0, to = 0] = levelRange.split('_').map(Number);
    return eventRefId === event && from <= playerLevel && playerLevel <= to;
  });
