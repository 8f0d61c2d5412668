/** Texts of the card game. */
export const flop = {
  y123: '牌都翻开了',
  flopStage: '第{0}副牌',
};
