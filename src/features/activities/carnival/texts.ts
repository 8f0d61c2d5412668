export const carnivalTexts = {
  y154: '当日充值满{0}',
  dayToCome: '这一天还没到，到时再来吧',
  giftOfDay: '今日好礼',
  missed: '已错过',
} as const;
