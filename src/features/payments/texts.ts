/** Texts that several kinds of offers share. */
export const offers = {
  priceBefore: '原价 {0}',
  watchFilm: '看短片',
};
