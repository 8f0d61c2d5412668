import { eMonthCardType } from '#framework/enums/activities';

export const samples = {
  MonthCardDialog: () => eMonthCardType.silver,
  'MonthCardDialog:life': () => eMonthCardType.life,
  MonthCardView: () => 0,
  'MonthCardView:life': () => 2,
};
