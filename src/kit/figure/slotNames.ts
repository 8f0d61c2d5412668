/** What she can wear, one piece of each, by the sub type of the clothing tables. The order is also that of their ids. */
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
export type SlotName = Exclude<(typeof slotNames)[number], ''>;
