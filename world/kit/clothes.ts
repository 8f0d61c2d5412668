import type { RowOf } from '#data/ref/table';
import { clothingRef, clothingSuitRef } from '#features/wardrobe/dress/tables';
import type { Player } from '../Player';
import type { World } from '../world';
import { isTownsfolk, publicProfile, requirePlayer } from './people';
import { loadRows } from './tables';

export const pieces = loadRows(clothingRef);
export const suits = loadRows(clothingSuitRef);

/** Clothes that every player owns from the beginning. */
export const FIRST_CLOTHES: readonly number[] = pieces
  .filter(({ baseClothes }) => baseClothes)
  .map(({ refId }) => refId);
const PLAIN_HAIR = FIRST_CLOTHES[0]!;
const HAIR = 1;
const hairstyles = pieces.filter(({ typeRefId }) => typeRefId === HAIR);

/** Clothes of a suit, with a plain hairstyle if the suit brings none. */
export function wearSuit({ clothingRefIds }: RowOf<typeof clothingSuitRef>): number[] {
  const hasHair = clothingRefIds.some((piece) => pieces.get(piece)?.typeRefId === HAIR);
  return hasHair ? [...clothingRefIds] : [PLAIN_HAIR, ...clothingRefIds];
}

/** Suits up to this `order` are worn by bots of any grade. */
const PLAIN_SUITS = 3;

/**
 * Outfit number `nth` of a bot: the higher its grade, the finer the suit; background bots wear any suit. The hairstyle
 * is chosen separately, so that bots in the same suit look different.
 */
export function neighbourOutfit(person: Player, nth: number): { name: string; clothes: readonly number[] } {
  const { id, record } = person;
  const most = Math.max(PLAIN_SUITS, record.identityRefId);
  const fine = suits.filter(({ order }) => order <= most || isTownsfolk(person));
  const { name, clothingRefIds } = fine[(id + nth) % fine.length]!;
  const hair = hairstyles[(id + nth) % hairstyles.length]!;
  return { name, clothes: [hair.refId, ...clothingRefIds.filter((piece) => pieces.get(piece)?.typeRefId !== HAIR)] };
}

/** Clothes in which others see a player or bot. */
export function outfitOf(person: Player): readonly number[] {
  const { customizeInfo = [], favoriteIndex } = publicProfile(person);
  return customizeInfo.find(({ index }) => index === favoriteIndex)?.look?.clothingRefId ?? FIRST_CLOTHES;
}

/** Outfit by player id. Negative ids are guests that fill empty ranks, and wear a suit. */
export const outfitBy = (world: World, id: number): readonly number[] =>
  id < 0 ? wearSuit(suits[-id % suits.length]!) : outfitOf(requirePlayer(world, id));
