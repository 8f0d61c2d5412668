import { table } from '#data/ref/table';

/** Packs of a few days, on three pages. */
export const limitBuyGiftActivityRef = table('limitBuyGiftActivityRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** 0 limited, 1 monthly, 2 for diamonds. */
  clientPage: 'int',
  /** 0 is free, 1 sold for money, 2 for things. */
  type: 'int',
  limitCount: 'int',
  /** Its reward comes again on so many days, the first being that of the purchase. */
  rewardDay: 'int',
  /** What has to be bought before, and how often: "1_1#2_3". */
  preGift: 'str',
  productId: 'int',
  cost: 'reward',
  reward: 'reward',
  vipLevel: 'int>VipLevelRef',
  watchAd: 'int',
});
