/** Texts that several outfit events share. */
export const outfitEventsTexts = {
  exchangeThis: '要兑换{0}吗？',
  hasSome: '其中{0}件你已经有了，还要换整套吗？',
  exchanged: '已经换走啦',
  waresSold: '锦囊',
  packsOfDay: '礼包',
};
