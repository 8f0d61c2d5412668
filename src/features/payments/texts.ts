/** On what is sold for money. */
export const offers = {
  priceBefore: '原价 {0}',
  vipGain: '贵宾经验 +{0}',
  watchFilm: '看小片',
};
