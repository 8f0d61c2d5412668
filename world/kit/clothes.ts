import type { RowOf } from '#data/ref/table';
import { clothingRef, clothingSuitRef } from '#features/wardrobe/dress/tables';
import type { Player } from '../Player';
import type { World } from '../world';
import { isBackgroundBot, publicProfile, requirePlayer } from './people';
import { loadRows } from './tables';

export const clothingRows = loadRows(clothingRef);
export const suitRows = loadRows(clothingSuitRef);

/** Clothes that every player owns from the beginning. */
export const BASE_CLOTHES: readonly number[] = clothingRows
  .filter(({ baseClothes }) => baseClothes)
  .map(({ refId }) => refId);
const PLAIN_HAIR = BASE_CLOTHES[0]!;
const HAIR = 1;
const hairstyles = clothingRows.filter(({ typeRefId }) => typeRefId === HAIR);

/** Ids of the clothes in a suit. Adds a plain hairstyle if the suit doesn't contain any. */
export function suitOutfit({ clothingRefIds }: RowOf<typeof clothingSuitRef>): number[] {
  const hasHair = clothingRefIds.some((piece) => clothingRows.get(piece)?.typeRefId === HAIR);
  return hasHair ? [...clothingRefIds] : [PLAIN_HAIR, ...clothingRefIds];
}

/**
 * Highest `order` of the suits that every bot can wear. Suits with a higher `order` are reserved for bots with a high
 * grade (social rank).
 */
const PLAIN_SUITS = 3;

/**
 * Chooses an outfit for a bot; each `nth` gives another outfit. A higher grade (social rank) allows finer suits.
 * Background bots can wear all suits, so that members of a guild look different.
 */
export function botOutfit(person: Player, nth: number): { name: string; clothes: readonly number[] } {
  const { id, record } = person;
  const most = Math.max(PLAIN_SUITS, record.identityRefId);
  const fine = suitRows.filter(({ order }) => order <= most || isBackgroundBot(person));
  const { name, clothingRefIds } = fine[(id + nth) % fine.length]!;
  const hair = hairstyles[(id + nth) % hairstyles.length]!;
  return {
    name,
    clothes: [hair.refId, ...clothingRefIds.filter((piece) => clothingRows.get(piece)?.typeRefId !== HAIR)],
  };
}

/** Ids of the clothes in which other players see this player or bot. */
export function outfitOf(person: Player): readonly number[] {
  const { customizeInfo = [], favoriteIndex } = publicProfile(person);
  return customizeInfo.find(({ index }) => index === favoriteIndex)?.look?.clothingRefId ?? BASE_CLOTHES;
}

/** Ids of the clothes that a player or bot wears. Generated opponents in the arena (negative ids) wear a suit. */
export const outfitById = (world: World, id: number): readonly number[] =>
  id < 0 ? suitOutfit(suitRows[-id % suitRows.length]!) : outfitOf(requirePlayer(world, id));
