/** Texts that announce game features before they unlock. */
export const foreshowTexts = {
  w171: '、',
  w172: '开服第{0}天',
  w177: '这份贺礼已经领过了',
  w228: '已达成',
  giftOf: '{0}贺礼',
};
