/** Texts of the treasure pot. */
export const cornucopiaTexts = {
  zz13: '一共取出',
  zz31: '一共存入',
  zz32: '盆里还空着，花些钻石就有了',
  potByCharge: '每次充值，盆里都会多一些钻石',
  potBySpending: '每花 {0} 颗钻石，盆里就多 1 颗',
  potCharged: '充值得 {0} 贵宾经验',
  potSpent: '花了 {0} 颗钻石',
  potTaken: '取出钻石',
};
