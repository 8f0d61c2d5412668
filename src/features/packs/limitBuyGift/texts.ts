/** Texts for packs with purchase limits. */
export const limitBuyGiftTexts = {
  y103: '限时礼包',
  y104: '每月礼包',
  m10: '钻石礼包',
  w22: 'VIP{0} 可买',
  zz89: '买下连领{0}天',
  giftDays: '还可领{0}天',
  m239: '今天领过了，明天再来',
  restByMail: '今天领过了，剩下的会寄到信箱里',
};
