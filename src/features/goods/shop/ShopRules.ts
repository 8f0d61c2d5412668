import { parseRewards } from '#data/item/rewardText';
import { sortRows } from '#data/ref/rows';
import { Day, Second } from '#framework/constants';
import { eShopRefreshType, PurchaseAuthority, ShopItemBuyType } from '#framework/enums/shops';
import { share } from '#framework/util/share';
import { CmdKfRankType, CmdRankType } from '#protocol/net';

/** In ten-thousandths of the price. */
export const FULL_PRICE = 10_000;

/** What is left of the price, in tenths, as it is written on the goods. */
export const tenthsOf = ({ discount }: { readonly discount: number }): number =>
  (discount > 0 ? discount : FULL_PRICE) / 1000;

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

interface Priced {
  readonly price: string;
  /** None where all units cost the same. */
  readonly tiers: readonly Tier[];
}

interface Sold {
  /** Before these. */
  readonly purchaseTimes: number;
  readonly discount: number;
}

/**
 * What so many more units cost, in the words of the design tables. All labels, checks and purchases go by this sum, here
 * and in the world.
 */
export function shopCost({ price, tiers }: Priced, sold: Sold, count = 1): string {
  const sums = new Map<string, number>();
  const add = (cost: string, times: number): void => {
    for (const { type, id, count: each } of parseRewards(cost)) {
      const key = `${type}_${id}`;
      sums.set(key, (sums.get(key) ?? 0) + each * times);
    }
  };
  if (tiers.length === 0) add(price, count);
  else for (let nth = 1; nth <= count; nth++) add(tierCost(tiers, sold.purchaseTimes + nth), 1);
  const discount = sold.discount > 0 ? sold.discount : FULL_PRICE;
  return [...sums].map(([key, sum]) => `${key}_${share(sum, discount)}`).join();
}

interface Buyer {
  readonly level: number;
  readonly vipLevel: number;
  readonly guildLevel: number;
  /** Her best place. */
  readonly arenaMaxRank: number;
}

/** What goods ask of who buys them, by `purchaseAuthority`. For the other kinds their features answer. */
export const conditions: Readonly<Record<number, (buyer: Buyer, parameter: string) => boolean>> = {
  [PurchaseAuthority.level]({ level }, range) {
    const [from = 0, to = 0] = range.split('_').map(Number);
    return level >= from && level <= to;
  },
  [PurchaseAuthority.vip]: ({ vipLevel }, least) => vipLevel >= Number(least),
  [PurchaseAuthority.guildLevel]: ({ guildLevel }, least) => guildLevel >= Number(least),
  [PurchaseAuthority.arenaRank]: ({ arenaMaxRank }, last) => arenaMaxRank <= Number(last),
};

/** The boards on which some kinds ask for a place. */
export const boardsAsked: Readonly<Record<number, CmdKfRankType | CmdRankType>> = {
  [PurchaseAuthority.kfStallRank]: CmdKfRankType.kfStallLastRank,
  [PurchaseAuthority.kfStallGuildRank]: CmdKfRankType.kfStallGuildLastRank,
  [PurchaseAuthority.stallRank]: CmdRankType.stallLastRank,
  [PurchaseAuthority.stallGuildRank]: CmdRankType.stallGuildLastRank,
};

interface Stock {
  readonly amount: number;
  readonly buyType: number;
  readonly sort: number;
}

/** How many more can be bought; without an amount, as many as she likes. */
export const leftOf = ({ amount }: Pick<Stock, 'amount'>, bought: number): number =>
  amount > 0 ? amount - bought : Number.POSITIVE_INFINITY;

export const isSoldOut = (row: Pick<Stock, 'amount'>, bought: number): boolean => leftOf(row, bought) <= 0;

/** Goods of a shop that never changes them: first the free ones, then what is left, then by the table. */
export function fixedOrder(row: Stock & { readonly price: string }, bought: number): readonly number[] {
  const isLeft = row.buyType === ShopItemBuyType.NO_LIMIT || !isSoldOut(row, bought);
  return [row.price ? 1 : 0, isLeft ? 0 : 1, row.sort];
}

export function compareKeys(a: readonly number[], b: readonly number[]): number {
  for (const [i, key] of a.entries()) if (key !== b[i]) return key - b[i]!;
  return 0;
}

/** Purchases count against the limit as long as this stays the same; days are those since the epoch. */
export function purchasePeriod(buyType: number, day: number): string {
  if (buyType === ShopItemBuyType.DAILY) return `${day}`;
  // The epoch began on a Thursday.
  if (buyType === ShopItemBuyType.WEEKLY) return `${Math.floor((day + 3) / 7)}`;
  return buyType === ShopItemBuyType.MONTHLY ? new Date(day * Day).toISOString().slice(0, 7) : '';
}

export const changesGoods = ({ type }: { readonly type?: number }): boolean => type === eShopRefreshType.Random;

const momentsOf = (refreshTimes: string): number[] =>
  refreshTimes
    .split('_')
    .filter(Boolean)
    .map((seconds) => Number(seconds) * Second);

/** When the goods change next: after the last moment of a day, with the first one of tomorrow. */
export function nextRefresh(refreshTimes: string, midnight: number, now: number): number {
  const moments = momentsOf(refreshTimes);
  return [...moments, (moments[0] ?? 0) + Day].map((moment) => midnight + moment).find((moment) => moment > now) ?? now;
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

/** What a refresh of a kind costs after so many that were paid; before the first price is reached, that one. */
export function refreshCost(rows: readonly RefreshPrice[], kind: number, paid: number): string {
  const own = sortRows(rows.filter(({ type }) => type === kind));
  return (own.findLast(({ time }) => time <= paid + 1) ?? own[0])?.cost ?? '';
}
