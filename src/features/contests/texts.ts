/** Boards, places and games of chance. */
export const contests = {
  p194: '第',
  p195: '名',
  p174: '未上榜',
  /** Behind the gallery of the arena in which somebody stands. */
  p219: '席',
  l6: '跨服榜还没有开放',
  /** After the time until then. */
  p906: '后免费',
};
