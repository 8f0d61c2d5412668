export const fairTexts = {
  y44: '要补签这一天吗？',
  y84: '第{0}天还没有到呢',
  y47: '第{0}天还没有到呢',
  fairOwnRank: '我的名次 {0}',
  fairOwnDraws: '已抽 {0} 次',
  fairDraws: '抽满 {0} 次就能打开',
  fairPlan: '摊位分红',
  fairPrizes: '奖池一览',
} as const;
