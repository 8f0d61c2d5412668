/** Texts of the packs whose items the player selects. */
export const selectShopTexts = {
  p959: '还有空着的格子，先选满再确定',
  p960: '这份礼包已经买完了',
  y171: '任选{0}件',
  selectOne: '自选',
  selectGrades: ['心头好', '实用物', '小心意'],
} as const;
