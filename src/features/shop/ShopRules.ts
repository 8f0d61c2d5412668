import { eShopRefreshType, ShopItemBuyType } from '#framework/enums/shops';

/** In ten-thousandths of the price. */
export const FULL_PRICE = 10_000;

/** What is left of the price, as a share. */
export const discountOf = ({ discount }: { readonly discount: number }): number =>
  (discount || FULL_PRICE) / FULL_PRICE;

interface Tier {
  readonly count1: number;
  readonly count2: number;
  readonly cost: string;
}

/** What the n-th unit costs where the price rises; beyond the last tier it stays. */
export function tierCost(tiers: readonly Tier[], nth: number): string {
  const tier = tiers.find(({ count1, count2 }) => count1 <= nth && nth <= count2) ?? tiers.at(-1);
  return tier?.cost ?? '';
}

interface Stock {
  readonly amount: number;
  readonly buyType: number;
  readonly sort: number;
}

export const isSoldOut = ({ amount }: Pick<Stock, 'amount'>, bought: number): boolean => amount > 0 && bought >= amount;

/** Goods of a shop that never changes them: first the free ones, then what is left, then by the table. */
export function fixedOrder(row: Stock & { readonly price: string }, bought: number): readonly number[] {
  const isLeft = row.buyType === ShopItemBuyType.NO_LIMIT || row.amount > bought;
  return [row.price ? 1 : 0, isLeft ? 0 : 1, row.sort];
}

export function compareKeys(a: readonly number[], b: readonly number[]): number {
  for (const [i, key] of a.entries()) if (key !== b[i]) return key - b[i]!;
  return 0;
}

const DAY = 86_400_000;

/** Purchases count against the limit as long as this stays the same; days are those since the epoch. */
export function purchasePeriod(buyType: number, day: number): string {
  if (buyType === ShopItemBuyType.DAILY) return `${day}`;
  // The epoch began on a Thursday.
  if (buyType === ShopItemBuyType.WEEKLY) return `${Math.floor((day + 3) / 7)}`;
  return buyType === ShopItemBuyType.MONTHLY ? new Date(day * DAY).toISOString().slice(0, 7) : '';
}

export const changesGoods = ({ type }: { readonly type?: number }): boolean => type === eShopRefreshType.Random;

const momentsOf = (refreshTimes: string): number[] => refreshTimes.split('_').map((seconds) => Number(seconds) * 1000);

/** When the goods change next; the first moment of a day counts as that of tomorrow. */
export function nextRefresh(refreshTimes: string, midnight: number, now: number): number {
  const [first = 0, ...others] = momentsOf(refreshTimes);
  return [...others, first + DAY].map((moment) => midnight + moment).find((moment) => moment > now) ?? now;
}

/** The goods changed since somebody looked at them. */
export const isNews = (refreshTimes: string, midnight: number, now: number, seen: number): boolean =>
  momentsOf(refreshTimes).some((moment) => midnight + moment <= now && midnight + moment > seen);

/** The most units that can be chosen; one always can. `costOf` tells what so many cost. */
export function mostUnits(money: number, costOf: (count: number) => number, left: number, isFixed: boolean): number {
  if (isFixed) {
    const price = costOf(1);
    return Math.max(1, Math.min(left, price > 0 ? Math.floor(money / price) : left));
  }
  if (!Number.isFinite(left)) return 1;
  let count = 1;
  while (count < left && costOf(count + 1) <= money) count++;
  return count;
}

interface RefreshPrice {
  readonly refId: number;
  readonly type: number;
  readonly time: number;
  readonly cost: string;
}

/** What a refresh of a kind costs after so many that were paid. */
export const refreshCost = (rows: readonly RefreshPrice[], kind: number, paid: number): string =>
  rows
    .filter(({ type, time }) => type === kind && time <= paid + 1)
    .reduce<RefreshPrice | null>((last, row) => (last && last.refId > row.refId ? last : row), null)?.cost ?? '';
