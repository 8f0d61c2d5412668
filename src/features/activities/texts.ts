/** Activities that come and go. */
export const activities = {
  t6: '尚未开始',
  p44: '活动时间',
  p180: '进行中',
  p181: '已结束',
  t7: '领奖中',
  t8: '领奖结束',
  t23: '活动已经结束啦',
  t25: '行商收摊启程啦，过几天再来',
  p872: '限购',
} as const;
