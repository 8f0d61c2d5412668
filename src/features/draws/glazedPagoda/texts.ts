/** Texts of the pagoda lottery. */
export const glazedPagodaTexts = {
  storeyLeft: '第{0}层还有 {1} 份奖励',
  pagodaTop: '塔上的奖励都是你的了',
};
