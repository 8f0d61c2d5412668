import type { RowOf } from '#data/ref/table';
import { clothingRef, clothingSuitRef } from '#features/wardrobe/dress/tables';
import type { Player } from '../Player';
import type { World } from '../world';
import { anyone, cardOf } from './people';
import { tableOf } from './tables';

export const pieces = tableOf(clothingRef);
export const suits = tableOf(clothingSuitRef);

/** What everybody has. */
export const FIRST_CLOTHES: readonly number[] = pieces
  .filter(({ baseClothes }) => baseClothes)
  .map(({ refId }) => refId);
const PLAIN_HAIR = FIRST_CLOTHES[0]!;
const [HAIR, HEADWEAR] = [1, 2];
const hairstyles = pieces.filter(({ typeRefId }) => typeRefId === HAIR);

/** A suit as somebody wears it: with hair of her own where it brings none. */
export function wearSuit({ clothingRefIds }: RowOf<typeof clothingSuitRef>): number[] {
  const hasHair = clothingRefIds.some((piece) => pieces.get(piece)?.typeRefId === HAIR);
  return hasHair ? [...clothingRefIds] : [PLAIN_HAIR, ...clothingRefIds];
}

const isOnHead = (piece: number): boolean => [HAIR, HEADWEAR].includes(pieces.get(piece)?.typeRefId ?? 0);
/** Everybody dares to wear these. */
const PLAIN_SUITS = 3;

/**
 * The suits of somebody whom nobody plays: the higher her grade, the finer. Her hair, and what is in it, comes from
 * elsewhere, so that those who stand beside each other look like different people.
 */
export function neighbourOutfit({ id, record }: Player, nth: number): { name: string; clothes: readonly number[] } {
  const fine = suits.filter(({ order }) => order <= Math.max(PLAIN_SUITS, record.identityRefId));
  const { name, clothingRefIds } = fine[(id + nth) % fine.length]!;
  const { refId: hair } = hairstyles[(id + nth) % hairstyles.length]!;
  const inIt = fine.find((suit) => suit.clothingRefIds.includes(hair))?.clothingRefIds.filter(isOnHead) ?? [hair];
  return { name, clothes: [...inIt, ...clothingRefIds.filter((piece) => !isOnHead(piece))] };
}

/** What somebody is seen in, player or neighbour. */
export function outfitOf(person: Player): readonly number[] {
  const { customizeInfo = [], favoriteIndex } = cardOf(person);
  return customizeInfo.find(({ index }) => index === favoriteIndex)?.look?.clothingRefId ?? FIRST_CLOTHES;
}

/** By id. Whoever only fills a place that nobody has taken has a negative one, and a suit. */
export const outfitBy = (world: World, id: number): readonly number[] =>
  id < 0 ? wearSuit(suits[-id % suits.length]!) : outfitOf(anyone(world, id));
