/** Events that bring an outfit. */
export const outfitEvents = {
  points: '衣韵 ',
  exchangeThis: '要换下{0}吗？',
  exchanged: '已经换走啦',
  waresSold: '锦囊',
  packsOfDay: '礼包',
};
