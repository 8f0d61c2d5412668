/** Texts of the wish tree, a lottery for clothes. */
export const wishTreeTexts = {
  p845: '用{0}许一个愿，树上会落下一件心愿衣裳',
  sureWish: '再许 {0} 个愿，必得一件心愿衣裳',
  toWish: '要在「{0}」许 {1} 个愿吗？',
  wishDiscount: '贵宾 {0} 折',
  wishOdds: '许愿概率',
  wishOne: '再许一个愿',
  wishTen: '再许十个愿',
  Lang: { lb93: '手指画一道光，许下心愿' },
};
