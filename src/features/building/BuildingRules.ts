/** All that a shop's income is made of. Ratios are in ten-thousandths. */
export interface ShopIncome {
  readonly base: number;
  readonly workers: number;
  readonly perWorker: number;
  /** Money that comes on top before the ratios: decoration, lucky cat, temple. */
  readonly extra?: number;
  /** The sum of all ratios but that of the flowers. */
  readonly ratio?: number;
  /** What the partners who work there bring by themselves. */
  readonly partners?: number;
  readonly flowers?: number;
}

/** Money a minute, whole. */
export function shopIncome({
  base,
  workers,
  perWorker,
  extra = 0,
  ratio = 0,
  partners = 0,
  flowers = 0,
}: ShopIncome): number {
  const income = (base + workers * perWorker + extra) * (1 + ratio / 10_000) + Math.floor(partners);
  return Math.floor(income * (1 + flowers / 10_000));
}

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

/** The level that the shop before has to reach until this one can be bought; 0 for the first. */
export const levelToUnlock = (shop: number): number => (shop === 1 ? 0 : 2 * shop - 1);
