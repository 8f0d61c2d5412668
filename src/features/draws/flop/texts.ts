/** Texts of the card game. */
export const flopTexts = {
  y123: '牌都翻开了',
  flopStage: '第{0}副牌',
};
