export const chargeGoalsTexts = {
  m6: '未达成',
  m7: '消耗{0}钻石',
} as const;
