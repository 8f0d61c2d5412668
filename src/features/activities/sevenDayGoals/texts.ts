/** Texts of the seven-day activity. Other activities with daily tasks or gift packs use some of them, too. */
export const sevenDayGoalsTexts = {
  p648: '目标积分达到',
  p649: '第{0}天',
  p650: '剩余',
  p659: '第{0}天还没到，到时再来吧',
} as const;
