import { Second } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';

/** One flower of a friend, as client and world keep it. */
interface Gift {
  readonly playerId: number;
  readonly flowerRefId: number;
  readonly sendTime: number | bigint;
}

/** What a kind of flower does, as its table says it. */
interface Flower {
  readonly addEffect?: string;
  readonly duration?: number;
}

type FlowerOf = (kind: number) => Flower | null | undefined;

/** In ten-thousandths of a shop's income. */
export const flowerEffect = (flower: Flower | null | undefined): number =>
  Number(flower?.addEffect?.split('_')[1] ?? 0);

export const wiltsAt = ({ sendTime, flowerRefId }: Gift, flowerOf: FlowerOf): number =>
  longToNumber(sendTime) + Second * (flowerOf(flowerRefId)?.duration ?? 0);

/** The effects that count: the best of what still blooms, as many as the shop has room for. */
export const bloomingEffects = (gifts: readonly Gift[], flowerOf: FlowerOf, room: number, now: number): number[] =>
  gifts
    .filter((gift) => wiltsAt(gift, flowerOf) > now)
    .map(({ flowerRefId }) => flowerEffect(flowerOf(flowerRefId)))
    .filter((effect) => effect > 0)
    .sort((a, b) => b - a)
    .slice(0, room);

/** The latest flower of each friend stands in a shop: a new one takes the place of that before. */
export const withGift = <G extends Gift>(gifts: readonly G[], gift: G): G[] => [
  ...gifts.filter(({ playerId }) => playerId !== gift.playerId),
  gift,
];

/**
 * The first open shop with room for another flower. Where there is none: 0 while some shop isn't open yet, else the
 * first, where the flower joins the others.
 */
export function shopForFlower(
  shops: readonly number[],
  isOpen: (shop: number) => boolean,
  hasRoom: (shop: number) => boolean,
): number {
  const open = shops.filter(isOpen);
  return open.find(hasRoom) ?? (open.length < shops.length ? 0 : shops[0]!);
}

export const giversOf = (flowers: readonly { readonly playerName: string }[]): string =>
  [...new Set(flowers.map(({ playerName }) => playerName))].join('、');

/** Whether today's next flower costs nothing. */
export const isFlowerFree = (kind: number, freeKind: number, givenToday: number, dailyFree: number): boolean =>
  kind === freeKind && givenToday < dailyFree;
