import { eMonthCardType } from '#framework/enums/activities';

export const sampleViewArguments = {
  MonthCardDialog: () => eMonthCardType.silver,
  'MonthCardDialog:life': () => eMonthCardType.life,
  MonthCardView: () => 0,
  'MonthCardView:life': () => 2,
};
