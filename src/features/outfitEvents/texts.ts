/** Events that bring an outfit. */
export const outfitEvents = {
  points: '积分 ',
  exchangeThis: '要换下{0}吗？',
  exchangeSuit: '换整套',
  vipPrice: '贵宾{0}级 ',
  exchanged: '已经换走啦',
  waresSold: '锦囊',
  packsOfDay: '礼包',
  waresToOpen: '打开',
  giftOfCharge: '今日充值礼',
  outfitPoints: '月华',
  ownedWares: '拥有',
  noWares: '一个也没有',
};
