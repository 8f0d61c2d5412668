/** The banquet of those who won contests. */
export const banquet = {
  p178: '群英宴',
};
