/** Boards, places and games of chance. */
export const contests = {
  p194: '第',
  p195: '名',
  p174: '未上榜',
  m26: '陈设',
  m27: '这间铺子开张之后，才能上它的榜',
  /** After the time until then. */
  p906: '后免费',
};
