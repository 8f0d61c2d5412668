/** Texts that several packs share. */
export const giftsTexts = {
  kk107: '剩余时间 ',
  p168: '贵宾等级不够',
  Lang: { lb74: '花费 {0}{1}买下「{2}」？' },
};
