import type { FigureLayer } from '#assets/art/figure';
import type { ClothingSlot } from '#kit/figure/slotNames';

/** Kinds of clothes in draw order, from the innermost to the outermost. */
export const clothingKinds: readonly ClothingSlot[] = [
  'socks',
  'shoes',
  'bottom',
  'top',
  'dress',
  'coat',
  'necklace',
  'earrings',
  'hair',
  'headwear',
  'handheld',
  'train',
];

export const layerSlotName = (kind: ClothingSlot, layer: FigureLayer): string => `${kind}_${layer}`;
