/** Texts for the pack for new players. */
export const newHandGiftTexts = {
  c78: '礼包已经过期了',
};
