/** Texts of the lottery wheel. */
export const treasureTexts = {
  p796: '今天寻宝 {0} 次',
  prizesLeft: '还剩 {0}',
  treasureTab: '寻宝',
  treasureWin: '{0} 寻到了 {1}',
};
