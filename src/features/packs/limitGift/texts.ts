/** Packs that are offered at the right moment. */
export const limitGift = {
  p505: '{0}后结束',
};
