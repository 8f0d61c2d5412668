export const rechargeActivityTexts = {
  y41: '剩余',
  p643: '今日已充',
  p45: '月',
  p46: '日',
  p72: '连续充值',
  p75: '已充值',
  /** Label of the payment button if the player has already paid today. */
  chargeTomorrow: '明天再充',
  p72p: '累计充值满{0}元',
} as const;
