/** Texts for packs whose price is refunded. */
export const zeroBuyTexts = {
  p851: '达到 {0} 级后才能购买',
  p853: '当天',
  p854: '天后',
  p855: '后返还',
  p856: '后返还',
  w51: '买下',
};
