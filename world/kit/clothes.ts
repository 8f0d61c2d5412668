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
const HAIR = 1;

/** A suit as somebody wears it: with hair of her own where it brings none. */
export function wearSuit({ clothingRefIds }: RowOf<typeof clothingSuitRef>): number[] {
  const hasHair = clothingRefIds.some((piece) => pieces.get(piece)?.typeRefId === HAIR);
  return hasHair ? [...clothingRefIds] : [PLAIN_HAIR, ...clothingRefIds];
}

/** What somebody is seen in, player or neighbour. */
export function outfitOf(person: Player): readonly number[] {
  const { customizeInfo = [], favoriteIndex } = cardOf(person);
  return customizeInfo.find(({ index }) => index === favoriteIndex)?.look?.clothingRefId ?? FIRST_CLOTHES;
}

/** By id. Whoever only fills a place that nobody has taken has a negative one, and a suit. */
export const outfitBy = (world: World, id: number): readonly number[] =>
  id < 0 ? wearSuit(suits[-id % suits.length]!) : outfitOf(anyone(world, id));
