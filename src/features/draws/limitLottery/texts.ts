/** Texts of the clothes lottery. */
export const limitLotteryTexts = {
  p944p: '任务',
  p945p: '礼包',
  toDraw: '要抽 {0} 次吗？',
  drawOneAgain: '再抽一次',
  drawTenAgain: '再抽十次',
};
