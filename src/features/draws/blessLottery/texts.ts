/** Texts of the daily fortune. */
export const blessLotteryTexts = {
  c69: '点一筒签，就能问了',
  c70: '今天还灵验 {0} 次',
  c73: '祈福所得：',
  c74: '选一筒签，问问今天的运气',
  readFortune: '看签文',
  seeBlessing: '看福气',
};
