/** Texts of the banquet for contest winners. */
export const banquet = {
  p178: '群英宴',
};
