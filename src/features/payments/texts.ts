/** Texts that are used in several kinds of offers. */
export const offersTexts = {
  priceBefore: '原价 {0}',
  watchFilm: '看短片',
};
