/** Texts of tasks, their points and reward boxes. */
export const tasksTexts = {
  mainTask: '主线任务',
  gradeTask: '晋升任务',
  moneyTarget: '赚钱小目标',
  allFinished: '已经全部完成',
  drawsOne: '，同类只得一样',
  p342: '前往',
  p343: '领取',
  p789: '今日活跃',
  p790: '前面的主线任务有些已经完成，要一并领取奖励吗',
  p794: '成就',
  p795: '每日任务',
  Lang: { lb76: '集齐{0}', j13: '花费{0}{1}购买{3}×{2}？' },
};
