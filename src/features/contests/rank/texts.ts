/** Texts of the rankings. */
export const rank = {
  m26: '陈设 ',
  p636: '衣裳 ',
  p637: '默契 ',
  x103: '人气 ',
  zz94: '未入座',
  m27: '这间铺子开张之后，才能上它的榜',
};
