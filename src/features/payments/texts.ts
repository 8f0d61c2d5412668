/** On what is sold for money. */
export const offers = {
  priceBefore: '原价 {0}',
  watchFilm: '看短片',
};
