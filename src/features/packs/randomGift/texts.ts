/** A gift for each day's first purchase. */
export const randomGift = {
  m85: 'MM月dd日',
} as const;
