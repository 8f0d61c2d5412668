import { table } from '#data/ref/table';

/** Single pieces for tokens. Those without a suit are on the exchange list. */
export const vipClothingActivityRewardRef = table(
  'vipClothingActivityRewardRef',
  { refId: 'int', suitId: 'int', reward: 'reward', cost: 'reward', count: 'int' },
  'refId',
);

/** Whole suits: `cost` is what guests of honour pay, `oldPrice` what all others do. */
export const vipClothingActivitySuitRef = table(
  'vipClothingActivitySuitRef',
  { suitRefId: 'int>ClothingSuitRef', scale: 'num', cost: 'reward', oldPrice: 'reward', reward: 'reward' },
  'suitRefId',
);

export const vipClothingActivityTaskRef = table(
  'vipClothingActivityTaskRef',
  {
    refId: 'int',
    type: 'int',
    typeDesc: 'text',
    desc: 'text',
    finishCondition: 'json',
    targetLocation: 'int>GetAwayRef',
    reward: 'reward',
  },
  'refId',
);

/** Packs for nothing, for things, or for money. */
export const vipClothingActivityGiftRef = table(
  'vipClothingActivityGiftRef',
  { giftId: 'int', desc: 'text', cost: 'reward', productId: 'int', buyLimit: 'int', reward: 'reward' },
  'giftId',
);
