import type { RowOf } from '#data/ref/table';
import { clothingRef, clothingSuitRef } from '#features/wardrobe/dress/tables';
import type { Player } from '../Player';
import type { World } from '../world';
import { isTownsfolk, publicProfile, requirePlayer } from './people';
import { loadRows } from './tables';

export const pieces = loadRows(clothingRef);
export const suits = loadRows(clothingSuitRef);

/** What everybody has. */
export const FIRST_CLOTHES: readonly number[] = pieces
  .filter(({ baseClothes }) => baseClothes)
  .map(({ refId }) => refId);
const PLAIN_HAIR = FIRST_CLOTHES[0]!;
const HAIR = 1;
const hairstyles = pieces.filter(({ typeRefId }) => typeRefId === HAIR);

/** A suit as somebody wears it: with hair of her own where it brings none. */
export function wearSuit({ clothingRefIds }: RowOf<typeof clothingSuitRef>): number[] {
  const hasHair = clothingRefIds.some((piece) => pieces.get(piece)?.typeRefId === HAIR);
  return hasHair ? [...clothingRefIds] : [PLAIN_HAIR, ...clothingRefIds];
}

/** All neighbours may wear these. */
const PLAIN_SUITS = 3;

/**
 * The suits of somebody whom nobody plays: the higher her grade, the finer; townsfolk, who stand on no board, wear any.
 * The hair comes from elsewhere, so that those who stand beside each other look like different people.
 */
export function neighbourOutfit(person: Player, nth: number): { name: string; clothes: readonly number[] } {
  const { id, record } = person;
  const most = Math.max(PLAIN_SUITS, record.identityRefId);
  const fine = suits.filter(({ order }) => order <= most || isTownsfolk(person));
  const { name, clothingRefIds } = fine[(id + nth) % fine.length]!;
  const hair = hairstyles[(id + nth) % hairstyles.length]!;
  return { name, clothes: [hair.refId, ...clothingRefIds.filter((piece) => pieces.get(piece)?.typeRefId !== HAIR)] };
}

/** What somebody is seen in, player or neighbour. */
export function outfitOf(person: Player): readonly number[] {
  const { customizeInfo = [], favoriteIndex } = publicProfile(person);
  return customizeInfo.find(({ index }) => index === favoriteIndex)?.look?.clothingRefId ?? FIRST_CLOTHES;
}

/** By id. Whoever only fills a place that nobody has taken has a negative one, and a suit. */
export const outfitBy = (world: World, id: number): readonly number[] =>
  id < 0 ? wearSuit(suits[-id % suits.length]!) : outfitOf(requirePlayer(world, id));
