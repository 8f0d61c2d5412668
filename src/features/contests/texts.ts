/** Texts that rankings, the arena and lotteries share. */
export const contests = {
  p194: '第',
  p195: '名',
  p174: '未上榜',
  /** Follows the gallery's name and the seat number, in the arena. */
  p219: '席',
  l6: '跨服榜还没有开放',
  /** Follows the remaining time until the next free draw. */
  p906: '后免费',
};
