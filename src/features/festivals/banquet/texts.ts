/** Texts of the banquet for contest winners. */
export const banquetTexts = {
  p178: '群英宴',
};
