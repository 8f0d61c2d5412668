/** Texts for cheap packs, which cost one yuan and up. */
export const oneYuanBuyTexts = {
  p613: '一次全部买下更划算，还多送一份礼物。要全部买下吗？',
  buyAll: '全部买下',
  w223: '只买这份',
  w224: '已经单买过了，不能再打包全买',
  w225: '好货都归你啦',
  w226: '单买过后不能再打包',
};
