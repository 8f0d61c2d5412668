import { table } from '#data/ref/table';

/** Packs with purchase limits, on three pages. */
export const limitBuyGiftActivityRef = table('limitBuyGiftActivityRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** 0 = limited, 1 = monthly, 2 = diamonds. */
  clientPage: 'int',
  /** 0 = free, 1 = for real money, 2 = for items. */
  type: 'int',
  limitCount: 'int',
  /** Number of days on which the reward is given, from the day of purchase on. 0 = only once, at the purchase. */
  rewardDay: 'int',
  /** Packs that must be bought before, with their number: "1_1#2_3". */
  preGift: 'str',
  productId: 'int',
  cost: 'reward',
  reward: 'reward',
  vipLevel: 'int>VipLevelRef',
  watchAd: 'int',
});
