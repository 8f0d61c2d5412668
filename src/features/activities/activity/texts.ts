/** Texts that several activities share. */
export const activityTexts = {
  p868: '还可兑换',
  sureWithin: '再抽{0}次必得',
  t6: '尚未开始',
  p44: '活动时间',
  p180: '进行中',
  p181: '已结束',
  t7: '领奖中',
  t8: '领奖结束',
  t23: '活动已经结束啦',
  onlyWhileItRuns: '活动期间开放',
  p872: '限购',
};
