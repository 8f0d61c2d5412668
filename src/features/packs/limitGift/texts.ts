/** Texts for limited-time packs. */
export const limitGiftTexts = {
  p505: '{0}后结束',
};
