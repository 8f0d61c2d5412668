/** Texts of shared dialogs. */
export const dialogsTexts = {
  p300: '确定',
  cancel: '取消',
  hint: '提示',
  help: '说明',
  p93: '秒',
  p411: '实力 ',

  // Purchase limits, and dialogs in which the player chooses how many items to buy, exchange or use
  p30: '每日限购',
  p31: '终身限购',
  w85: '拥有',
  p301: '要买多少？',
  p345: '要换多少？',
  p500: '要用多少？',
  p117: '花费',
  p118: '购买',
  p119: '次',
  p120: '今日还剩',
  p121: '今天的购买次数用完了',
  p210: '拥有',
  /** Unit of the amount that players must have paid in total before they get a free pack. */
  vipExp: '贵宾经验',
  p852: '还没有可用的，看看哪里能得到',
  y164: '今日还可购买 {0} 次',
  p303: '每天能多买 {0} 次',
  kk80: '拥有{0}',

  // Conditions for unlocking a game feature
  p1001: 'VIP{0} 解锁',
  p1002: '{0}解锁',

  p261: '奖励预览',
};
