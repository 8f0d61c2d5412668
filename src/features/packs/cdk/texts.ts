/** Texts for gift codes. */
export const cdkTexts = {
  x140: '有效期至 {0}',
  x141: '这份礼券已经过期了',
  p311: '请先输入礼品码',
  codeTaken: '兑换成功，礼物在信箱里',
};
