/** Boards, places and games of chance. */
export const contests = {
  p194: '第',
  p195: '名',
  p174: '未上榜',
  m26: '陈设 ',
  p636: '衣裳 ',
  p637: '默契 ',
  x103: '人气 ',
  points: '积分 ',
  /** Behind the gallery of the arena in which somebody stands. */
  p219: '席',
  zz94: '未入馆',
  l6: '跨服榜还没有开放',
  m27: '这间铺子开张之后，才能上它的榜',
  /** After the time until then. */
  p906: '后免费',
};
