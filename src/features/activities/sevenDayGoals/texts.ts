/** Goals of the first days, and activities that bring something new every day. */
export const sevenDayGoals = {
  p648: '目标积分达到',
  p649: '第{0}天',
  p650: '剩余',
  p659: '第{0}天还没到，到时再来吧',
} as const;
