/** Texts for the pack for new players. */
export const newHandGift = {
  c78: '礼包已经过期了',
};
