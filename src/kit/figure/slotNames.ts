/**
 * Names of the clothing slots. The index is the `typeRefId` in the clothing table. A figure wears one piece in each
 * slot.
 */
export const slotNames = [
  '',
  'hair',
  'headwear',
  'coat',
  'top',
  'bottom',
  'dress',
  'socks',
  'shoes',
  'earrings',
  'necklace',
  'handheld',
  'train',
] as const;
export type ClothingSlot = Exclude<(typeof slotNames)[number], ''>;
