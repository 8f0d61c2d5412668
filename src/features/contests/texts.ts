/** Texts that rankings, the arena and lotteries share. */
export const contestsTexts = {
  p194: '第',
  p195: '名',
  p174: '未上榜',
  /** Unit after the number of a seat in the arena, such as "3席". */
  p219: '席',
  l6: '跨服榜还没有开放',
  /** Label after a countdown that ends with the next free lottery draw. */
  p906: '后免费',
};
