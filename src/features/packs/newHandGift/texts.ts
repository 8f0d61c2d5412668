/** A pack for newcomers. */
export const newHandGift = {
  c78: '礼包已经过期了',
};
