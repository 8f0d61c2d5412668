/** Texts for packs with a daily purchase limit. */
export const directBuyTexts = {
  leftToday: '今天还能买 {0} 份',
  soldToday: '今天已经买过了，明天再来',
  allSold: '已经买完了',
};
