/** Shops that sell items. */
export const shop = {
  p28: '这里还没有商店，',
  p29: '还没有这家商店，',
  p32: '每周限购',
  p33: '每月限购',
  p77: '今日免费刷新',
  p78: '今日付费刷新',
  p294: '拥有',
  p346: '货币不足',
  p661: '尚未解锁',
  p662: '折',
  red8: '领取',
  xf67: '每日限购',
  xf68: '终身限购',
  xf69: '每周限购',
  xf70: '每月限购',
  languageShop: {
    shopNoRefreshCount: '今天的刷新次数用完了',
    shopNotEnoughItem: '刷新所需的道具不足',
  },
  emptyShelves: '货架空空的，新货正在路上',
  buyThis: '要买下{0}吗？',
};
