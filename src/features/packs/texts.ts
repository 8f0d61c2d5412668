/** Gifts and packs that are offered one by one, and rewards that come back. */
export const gifts = {
  p505: '{0}后结束',
  kk107: '剩余时间 ',
  c78: '礼包已经过期了',
  // Packs whose price comes back
  p851: '达到 {0} 级后才能购买',
  p168: '贵宾等级不够',
  p853: '当天',
  p854: '天后',
  p855: '后返还',
  p856: '后返还',
  w51: '买下',
  Lang: { lb74: '花费 {0}{1}买下「{2}」？' },
  // Rewards of missed days
  z9: '你有 {0} 天没来花街，街坊们替你留着这些',
  // Codes
  x140: '有效期至 {0}',
  x141: '这份礼券已经过期了',
  p311: '请先输入礼品码',
  codeTaken: '兑换成功，礼物在邮箱里',
  // Films that pay
  zz25: '看一段小片，多得一次',
  zz26: '今天没有小片可看了',
  zz27: '今天看完了，明天再来吧',
  languageAD: { adNotReady: '小片还没有准备好，请稍后再试' },
};
