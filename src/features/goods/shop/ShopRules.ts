import { parseRewards } from '#data/item/rewardText';
import { sortRows } from '#data/ref/rows';
import { Day, Second } from '#framework/constants';
import { eShopRefreshType, PurchaseAuthority, ShopItemBuyType } from '#framework/enums/shops';
import { share } from '#framework/util/share';
import { CmdKfRankType, CmdRankType } from '#protocol/net';

/** Value of `discount` for the full price. Discounted prices are given in ten-thousandths of it: 8000 means 80 %. */
export const FULL_PRICE = 10_000;

/** Discounted price in tenths of the full price, such as 8 for 80 %. Discount labels use this format. */
export const priceInTenths = ({ discount }: { readonly discount: number }): number =>
  (discount > 0 ? discount : FULL_PRICE) / 1000;

interface Tier {
  readonly count1: number;
  readonly count2: number;
  readonly cost: string;
}

/** Price of the n-th unit of goods that get more expensive with each purchase. */
export function nthUnitCost(tiers: readonly Tier[], nth: number): string {
  const tier = tiers.find(({ count1, count2 }) => count1 <= nth && nth <= count2) ?? tiers.at(-1);
  return tier?.cost ?? '';
}

interface Priced {
  readonly price: string;
  /** Price tiers; empty if all units cost the same. */
  readonly tiers: readonly Tier[];
}

interface Sold {
  /** Number of units bought since the last reset of the purchase limit. Later units can cost more. */
  readonly purchaseTimes: number;
  readonly discount: number;
}

/** Price of the next `count` units with the discount, in the format of the design tables: "type_id_count,…". */
export function purchaseCost({ price, tiers }: Priced, sold: Sold, count = 1): string {
  const sums = new Map<string, number>();
  const add = (cost: string, times: number): void => {
    for (const { type, id, count: each } of parseRewards(cost)) {
      const key = `${type}_${id}`;
      sums.set(key, (sums.get(key) ?? 0) + each * times);
    }
  };
  if (tiers.length === 0) add(price, count);
  else for (let nth = 1; nth <= count; nth++) add(nthUnitCost(tiers, sold.purchaseTimes + nth), 1);
  const discount = sold.discount > 0 ? sold.discount : FULL_PRICE;
  return [...sums].map(([key, sum]) => `${key}_${share(sum, discount)}`).join();
}

interface Buyer {
  readonly level: number;
  readonly vipLevel: number;
  readonly guildLevel: number;
  /** Best rank that the player ever reached in the arena. */
  readonly arenaMaxRank: number;
}

/** Checks of purchase conditions that need only the buyer's data, by `purchaseAuthority`. */
export const buyerConditions: Readonly<Record<number, (buyer: Buyer, parameter: string) => boolean>> = {
  [PurchaseAuthority.level]({ level }, range) {
    const [from = 0, to = 0] = range.split('_').map(Number);
    return level >= from && level <= to;
  },
  [PurchaseAuthority.vip]: ({ vipLevel }, least) => vipLevel >= Number(least),
  [PurchaseAuthority.guildLevel]: ({ guildLevel }, least) => guildLevel >= Number(least),
  [PurchaseAuthority.arenaRank]: ({ arenaMaxRank }, last) => arenaMaxRank <= Number(last),
};

/** Rankings that purchase conditions check, by the type of condition (`purchaseAuthority`). */
export const rankingsByCondition: Readonly<Record<number, CmdKfRankType | CmdRankType>> = {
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

/** Number of units that the player can still buy; infinite without a limit. */
export const remainingStock = ({ amount }: Pick<Stock, 'amount'>, bought: number): number =>
  amount > 0 ? amount - bought : Number.POSITIVE_INFINITY;

/** Whether the player has reached the purchase limit. Never true for goods without a limit. */
export const isSoldOut = (row: Pick<Stock, 'amount'>, bought: number): boolean => remainingStock(row, bought) <= 0;

/** Sort key for shops whose goods don't change: free goods first, then available ones, then sold-out ones. */
export function fixedGoodsSortKey(row: Stock & { readonly price: string }, bought: number): readonly number[] {
  const isLeft = row.buyType === ShopItemBuyType.NO_LIMIT || !isSoldOut(row, bought);
  return [row.price ? 1 : 0, isLeft ? 0 : 1, row.sort];
}

/** Compares two lists of sort keys. The first difference counts. Both lists must have the same length. */
export function compareSortKeys(a: readonly number[], b: readonly number[]): number {
  for (const [i, key] of a.entries()) if (key !== b[i]) return key - b[i]!;
  return 0;
}

/** Key of the day, week or month to which a purchase limit applies. `day` is the number of days since 1970. */
export function purchasePeriod(buyType: number, day: number): string {
  if (buyType === ShopItemBuyType.DAILY) return `${day}`;
  // Weeks begin on Monday, and day 0 was a Thursday.
  if (buyType === ShopItemBuyType.WEEKLY) return `${Math.floor((day + 3) / 7)}`;
  return buyType === ShopItemBuyType.MONTHLY ? new Date(day * Day).toISOString().slice(0, 7) : '';
}

export const hasRandomGoods = ({ type }: { readonly type?: number }): boolean => type === eShopRefreshType.Random;

const momentsOf = (refreshTimes: string): number[] =>
  refreshTimes
    .split('_')
    .filter(Boolean)
    .map((seconds) => Number(seconds) * Second);

/** Time of the next scheduled change of a shop's goods. `midnight` is the start of the current day. */
export function nextShopRefresh(refreshTimes: string, midnight: number, now: number): number {
  const moments = momentsOf(refreshTimes);
  return [...moments, (moments[0] ?? 0) + Day].map((moment) => midnight + moment).find((moment) => moment > now) ?? now;
}

/** Whether a shop has changed its goods today, after the time `seen`. */
export const hasNewGoods = (refreshTimes: string, midnight: number, now: number, seen: number): boolean =>
  momentsOf(refreshTimes).some((moment) => midnight + moment <= now && midnight + moment > seen);

/** Maximum number of units that the player can buy at once, at least 1. `isFixed`: all units cost the same. */
export function maxPurchaseCount(
  money: number,
  costOf: (count: number) => number,
  left: number,
  isFixed: boolean,
): number {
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

/** Price of refreshing a shop's goods. `kind` is the way to pay, `paid` how often it has been used today. */
export function shopRefreshCost(rows: readonly RefreshPrice[], kind: number, paid: number): string {
  const own = sortRows(rows.filter(({ type }) => type === kind));
  return (own.findLast(({ time }) => time <= paid + 1) ?? own[0])?.cost ?? '';
}
