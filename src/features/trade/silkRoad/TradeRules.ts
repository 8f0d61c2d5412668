import { Hour } from '#framework/constants';

/**
 * Today's base prices of a trade good by hour. `produceRatioInfo` is the percentage of the base price that the player
 * pays for the good, `sellRatioInfo` the percentage that each town pays the player.
 */
export interface GoodPrices {
  readonly priceInfo: readonly { readonly hour: number; readonly basePrice: number }[];
  readonly produceRatioInfo: { readonly ratio: number } | null;
  readonly sellRatioInfo: readonly { readonly cityId: number; readonly ratio: number }[];
}

const OPTION_COUNT = 3;
const MAX_MARKETS = 3;
/** Highest sum of two dice for which a bet on "small" wins. */
const MAX_SMALL_SUM = 6;
/** Profit for which the player gets one silk coin, the currency of the caravan's shop. */
const PROFIT_PER_COIN = 10;

const parseNumbers = (text: string, joint: string): number[] => text.split(joint).filter(Boolean).map(Number);

/** Ids of the goods that a town produces, in display order. */
export const goodsOfCity = ({ itemRefId }: { readonly itemRefId: string }): number[] => parseNumbers(itemRefId, '#');

export const findProducerCity = <C extends { readonly itemRefId: string }>(cities: readonly C[], good: number) =>
  cities.find((city) => goodsOfCity(city).includes(good));

/** Parses the lowest and highest base price of a good from a text such as "80#120". */
export function priceRange(basePrice: string): readonly [low: number, high: number] {
  const [low = 0, high = low] = parseNumbers(basePrice, '#');
  return [low, high];
}

/** Hours of the day at which base prices change. */
export const parsePriceHours = (basePriceRefreshTime: string): number[] => parseNumbers(basePriceRefreshTime, '#');

/** Parses the energy cost of a trip: "1_100080_2" costs 2 energy. */
export const parseEnergyCost = (cost: string): number => Number.parseInt(cost.split(',')[0]?.split('_')[2] ?? '', 10);

/** Index in `hours` of the latest price change today until `now`, or -1 if none. `midnight` is the start of today. */
export function currentPriceIndex(hours: readonly number[], midnight: number, now: number): number {
  return hours.findLastIndex((hour) => midnight + hour * Hour <= now);
}

/** Current base price of a good; 0 if there is none yet today. `midnight` is the start of today. */
export function basePrice(prices: GoodPrices | undefined, midnight: number, now: number): number {
  const sorted = [...(prices?.priceInfo ?? [])].sort((a, b) => a.hour - b.hour);
  const hours = sorted.map(({ hour }) => hour);
  return sorted[currentPriceIndex(hours, midnight, now)]?.basePrice ?? 0;
}

const share = (price: number, percent: number): number => Math.floor((price * percent) / 100);

/** Price that the player pays for a good in the town that makes it. `base` is the current base price. */
export const buyPrice = (prices: GoodPrices | undefined, base: number): number =>
  share(base, prices?.produceRatioInfo?.ratio ?? 0);

/** Profit on one piece of a good that was bought for `paid`; 0 if the town doesn't buy this good. */
export function tradeProfit(prices: GoodPrices | undefined, base: number, city: number, paid: number): number {
  const ratio = prices?.sellRatioInfo.find(({ cityId }) => cityId === city)?.ratio;
  return ratio === undefined ? 0 : share(base, ratio) - paid;
}

/** Up to three towns that pay more for a good than its purchase price, the highest price first. */
export const bestMarkets = ({ sellRatioInfo, produceRatioInfo }: GoodPrices) =>
  sellRatioInfo
    .filter(({ ratio }) => ratio > (produceRatioInfo?.ratio ?? 0))
    .sort((a, b) => b.ratio - a.ratio)
    .slice(0, MAX_MARKETS);

/** Number of silk coins for the profit `more`, after a profit of `earned` in the same week. Fractions carry over. */
export const earnedSilkCoins = (earned: number, more: number): number =>
  Math.floor((earned + more) / PROFIT_PER_COIN) - Math.floor(earned / PROFIT_PER_COIN);

/** First free cargo slot, counted from 1. `cargo` must be sorted by slot. */
export function findFreeCargoSlot(cargo: readonly { readonly index: number }[]): number {
  const gap = cargo.findIndex(({ index }, i) => index !== i + 1);
  return (gap < 0 ? cargo.length : gap) + 1;
}

interface EventRow {
  readonly eventRefId: number;
  readonly playerLevel: string;
}

/** Finds the row with an event's rewards for the player's level. */
export const eventRewardRow = <R extends EventRow>(all: readonly R[], event: number, level: number): R | undefined =>
  all.find(({ eventRefId, playerLevel }) => {
    const [from = 0, to = from] = parseNumbers(playerLevel, '_');
    return eventRefId === event && from <= level && level <= to;
  });

/** Whether a bet on the sum of two dice is won. `isBig` is false for a bet on a small sum. */
export const isBetWon = (isBig: boolean, { left, right }: { readonly left: number; readonly right: number }): boolean =>
  isBig === left + right > MAX_SMALL_SUM;

/**
 * Index of the option that an event's dialog shows at position `place`. The random `offset` changes the order, so that
 * players can't learn the position of the best option.
 */
export const optionAt = (offset: number, place: number): number => (offset + place) % OPTION_COUNT;
