import type { FigureLayer } from '#assets/art/figure';
import type { SlotName } from '#kit/figure/slotNames';

/** Kinds of clothes in draw order, from the innermost to the outermost. */
export const kinds: readonly SlotName[] = [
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

export const slotFor = (kind: SlotName, layer: FigureLayer): string => `${kind}_${layer}`;
