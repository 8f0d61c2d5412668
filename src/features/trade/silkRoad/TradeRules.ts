import { Hour } from '#framework/constants';

/** What is known of a good's prices: base prices from an hour on, and the percentages of them that cities ask and pay. */
export interface Prices {
  readonly priceInfo: readonly { readonly hour: number; readonly basePrice: number }[];
  readonly produceRatioInfo: { readonly ratio: number } | null;
  readonly sellRatioInfo: readonly { readonly cityId: number; readonly ratio: number }[];
}

const OPTIONS = 3;
const BEST = 3;
/** Higher sums are big ones. */
const HIGHEST_SMALL = 6;
/** So much profit brings a silk coin. */
const PROFIT_FOR_COIN = 10;

const numbersOf = (text: string, joint: string): number[] => text.split(joint).filter(Boolean).map(Number);

/** The goods that a city makes, in the order in which it shows them. */
export const goodsOfCity = ({ itemRefId }: { readonly itemRefId: string }): number[] => numbersOf(itemRefId, '#');

export const producerOf = <C extends { readonly itemRefId: string }>(cities: readonly C[], good: number) =>
  cities.find((city) => goodsOfCity(city).includes(good));

export function priceRange(basePrice: string): readonly [low: number, high: number] {
  const [low = 0, high = low] = numbersOf(basePrice, '#');
  return [low, high];
}

export const hoursOf = (basePriceRefreshTime: string): number[] => numbersOf(basePriceRefreshTime, '#');

/** The amount in a price that is one thing: "1_100080_2". */
export const energyOf = (cost: string): number => Number.parseInt(cost.split(',')[0]?.split('_')[2] ?? '', 10);

// Prices

/** Of the price that counts now, as one of those of the day that began at `midnight`; -1 before the first one. */
export function currentPrice(hours: readonly number[], midnight: number, now: number): number {
  return hours.findLastIndex((hour) => midnight + hour * Hour <= now);
}

export function basePrice(prices: Prices | undefined, midnight: number, now: number): number {
  const sorted = [...(prices?.priceInfo ?? [])].sort((a, b) => a.hour - b.hour);
  const hours = sorted.map(({ hour }) => hour);
  return sorted[currentPrice(hours, midnight, now)]?.basePrice ?? 0;
}

const share = (price: number, percent: number): number => Math.floor((price * percent) / 100);

export const buyPrice = (prices: Prices | undefined, base: number): number =>
  share(base, prices?.produceRatioInfo?.ratio ?? 0);

/** Of one piece that cost so much; nobody earns where the good isn't traded. */
export function profit(prices: Prices | undefined, base: number, city: number, paid: number): number {
  const ratio = prices?.sellRatioInfo.find(({ cityId }) => cityId === city)?.ratio;
  return ratio === undefined ? 0 : share(base, ratio) - paid;
}

/** The cities that pay more than it costs where it is made, the best first. */
export const bestMarkets = ({ sellRatioInfo, produceRatioInfo }: Prices) =>
  sellRatioInfo
    .filter(({ ratio }) => ratio > (produceRatioInfo?.ratio ?? 0))
    .sort((a, b) => b.ratio - a.ratio)
    .slice(0, BEST);

/** What more profit brings to somebody who has earned so much: ten small sales are worth one large one. */
export const silkCoins = (earned: number, more: number): number =>
  Math.floor((earned + more) / PROFIT_FOR_COIN) - Math.floor(earned / PROFIT_FOR_COIN);

// Cargo

/** The lowest place that is free, counted from 1. */
export function freeSlot(cargo: readonly { readonly index: number }[]): number {
  const gap = cargo.findIndex(({ index }, i) => index !== i + 1);
  return (gap < 0 ? cargo.length : gap) + 1;
}

// Events

interface EventRow {
  readonly eventRefId: number;
  readonly playerLevel: string;
}

/** What an event brings at the level for which it was made. */
export const rewardRow = <R extends EventRow>(all: readonly R[], event: number, level: number): R | undefined =>
  all.find(({ eventRefId, playerLevel }) => {
    const [from = 0, to = from] = numbersOf(playerLevel, '_');
    return eventRefId === event && from <= level && level <= to;
  });

export const wins = (isBig: boolean, { left, right }: { readonly left: number; readonly right: number }): boolean =>
  isBig === left + right > HIGHEST_SMALL;

/** Which of the three options stands behind a place: nobody can learn it by heart. */
export const optionAt = (offset: number, place: number): number => (offset + place) % OPTIONS;
