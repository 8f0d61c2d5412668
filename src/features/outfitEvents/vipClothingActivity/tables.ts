import { table } from '#data/ref/table';

/** Single pieces for tokens. Those without a suit are on the exchange list. */
export const vipClothingActivityRewardRef = table('vipClothingActivityRewardRef', 'refId', {
  refId: 'int',
  suitId: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});

/** Whole suits: `cost` is what guests of honour pay, `oldPrice` what all others do. */
export const vipClothingActivitySuitRef = table('vipClothingActivitySuitRef', 'suitRefId', {
  suitRefId: 'int>ClothingSuitRef',
  scale: 'num',
  cost: 'reward',
  oldPrice: 'reward',
  reward: 'reward',
});

export const vipClothingActivityTaskRef = table('vipClothingActivityTaskRef', 'refId', {
  refId: 'int',
  type: 'int',
  typeDesc: 'text',
  desc: 'text',
  finishCondition: 'goal',
  targetLocation: 'int>GetAwayRef',
  reward: 'reward',
});

/** Packs for nothing, for things, or for money. */
export const vipClothingActivityGiftRef = table('vipClothingActivityGiftRef', 'giftId', {
  giftId: 'int',
  desc: 'text',
  cost: 'reward',
  productId: 'int',
  buyLimit: 'int',
  reward: 'reward',
});
