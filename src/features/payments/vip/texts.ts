/** Texts of the diamond shop and the VIP levels. */
export const vipTexts = {
  p128: '钻石',
  z2: '贵宾经验 +',
  y128: 'VIP{0} 专属礼包',
  y194: '原价 ',
  y198: '还差 {0} 点',
  xf57: ' 等着你',
  m82: 'VIP{0} 的掌柜才能买下',
  m83: 'VIP{0} 礼包',
  m84: '达到 VIP{0} 后才能购买',
  p819: '达到 {0} 后才能领取',
  p820: '要买下 {0} 专属礼包吗？',
  buyGift: '买下礼包',
} as const;
