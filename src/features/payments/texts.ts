/** Texts that are used in several kinds of offers. */
export const offers = {
  priceBefore: '原价 {0}',
  watchFilm: '看短片',
};
