/** Texts of the dye workshop, the design workshop, the clothes targets and the clothes sale. */
export const clothesShopsTexts = {
  b13: '前往',
  m221: '先做好「{0}」',
  m222: '图纸和料子还没有备齐',
  p293: '新染的衣裳挂好了',
  p612: '兑换',
  p992: '可用特卖券',
  x91: '染坊',
  x92: '云想阁',
  x131: '已集 {0}/{1} 套',
  x132: '先集齐 {0} 套，再来看这一套',
  x136: '{0}/{1}',
  y42: '已拥有',
  y53: '这件已经在衣橱里了',
  zz92: '这套衣裳还不能裁',
  forLeaders: '上一季新星热度前{0}名可买',
  saleGift: '再买{0}件，送{1}',
};
