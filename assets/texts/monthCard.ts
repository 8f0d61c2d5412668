/** Month cards, and those that last for ever. */
export const monthCard = {
  monthCards: '月卡',
  p182: '年',
  p203: '银卡',
  p204: '金卡',
  p205: '终身卡',
  p206: ' 开通',
  p207: '永久有效',
  p208: '/',
  p209: '个月',
  p211: '有效',
  daysLeft: '还有',
  renewCard: '{0} 续费',
  w88: '平均每天只要 ¥{0}',
  xf73: '今天已领',
  savedForYou: '替你攒下的，开通就能带走',
  takeSaved: '这些是你的了',
} as const;
