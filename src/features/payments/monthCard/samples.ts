import { eMonthCardType } from '#framework/enums/activities';

export const sampleArguments = {
  MonthCardDialog: () => eMonthCardType.silver,
  'MonthCardDialog:life': () => eMonthCardType.life,
  MonthCardView: () => 0,
  'MonthCardView:life': () => 2,
};
