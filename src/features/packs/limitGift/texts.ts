/** Texts for limited-time packs. */
export const limitGift = {
  p505: '{0}后结束',
};
