/** Names of the clothing slots. The index is the `typeRefId` in the clothing table. */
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
