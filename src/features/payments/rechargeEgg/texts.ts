/** Eggs that make the next payment worth more. */
export const rechargeEgg = {
  p840: '还能抽{0}次',
  p841: '免费次数',
  p842: '花{0}钻石换一窝新的彩蛋吗？',
  y188: '这一窝抽完了，换一窝再来吧',
  y189: '彩蛋都抽完了，等下次活动吧',
  y190: '彩蛋都抽完了，下次活动再见',
} as const;
