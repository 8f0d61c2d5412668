export const privilegeTexts = {
  m34: '还剩{0}天',
  m35: '有效{0}天',
  p286: '终身有效',
  p640: '还剩{0}天',
  w4: '未开通',
  x22: '已拥有',
  x23: '你已经拥有它了',
  y165: '领取',
  superCard: '超级周卡',
  superCardDays: '连续七天',
  superCardLeft: '还有 {0}',
} as const;
