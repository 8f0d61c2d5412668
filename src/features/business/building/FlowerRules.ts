import { Second } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';

/** Flower from a friend, as client and local server store it. */
interface Gift {
  readonly playerId: number;
  readonly flowerRefId: number;
  readonly sendTime: number | bigint;
}

/** Columns of `buildingFlowerRef` that the rules need. */
interface Flower {
  readonly addEffect?: string;
  readonly duration?: number;
}

type FlowerOf = (kind: number) => Flower | null | undefined;

/** Income bonus of a flower, in ten-thousandths. */
export const flowerEffect = (flower: Flower | null | undefined): number =>
  Number(flower?.addEffect?.split('_')[1] ?? 0);

/** Server time in milliseconds at which a flower wilts. */
export const flowerWiltTime = ({ sendTime, flowerRefId }: Gift, flowerOf: FlowerOf): number =>
  longToNumber(sendTime) + Second * (flowerOf(flowerRefId)?.duration ?? 0);

/** Income bonuses from the flowers in bloom in a shop, highest first. At most `room` flowers count. */
export const bloomingEffects = (gifts: readonly Gift[], flowerOf: FlowerOf, room: number, now: number): number[] =>
  gifts
    .filter((gift) => flowerWiltTime(gift, flowerOf) > now)
    .map(({ flowerRefId }) => flowerEffect(flowerOf(flowerRefId)))
    .filter((effect) => effect > 0)
    .sort((a, b) => b - a)
    .slice(0, room);

/** Adds a flower to a shop. It replaces the earlier flower from the same player. */
export const replaceFlower = <G extends Gift>(gifts: readonly G[], gift: G): G[] => [
  ...gifts.filter(({ playerId }) => playerId !== gift.playerId),
  gift,
];

/**
 * Selects the first unlocked shop with room for a flower. If there is none, returns 0, or the first shop if all shops
 * are unlocked.
 */
export function shopForFlower(
  shops: readonly number[],
  isOpen: (shop: number) => boolean,
  hasRoom: (shop: number) => boolean,
): number {
  const open = shops.filter(isOpen);
  return open.find(hasRoom) ?? (open.length < shops.length ? 0 : shops[0]!);
}

/** Names of the players who gave the flowers. Each name appears once. */
export const giverNames = (flowers: readonly { readonly playerName: string }[]): string =>
  [...new Set(flowers.map(({ playerName }) => playerName))].join('、');

/** Whether the player can give the next flower of this kind without paying. */
export const isFlowerFree = (kind: number, freeKind: number, givenToday: number, dailyFree: number): boolean =>
  kind === freeKind && givenToday < dailyFree;
