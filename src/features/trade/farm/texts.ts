/** Texts of the farm and its contest. */
export const farmTexts = {
  p368: '等级达到',
  p369: '达到',
  p38: '或',
  p39: '解锁',
  p371: '种子',
  p372: '肥料',
  p375: '还没有能收的果子',
  p376: '没有空着的田',
  p377: '没有正在长的苗',
  y52: '先开垦前一块田',
  kk105: '比赛中',
  kk106: '可以领奖',
  unlockPlot: '开垦这块田吗？',
} as const;
