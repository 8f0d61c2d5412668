import { table } from '#data/ref/table';

/** Single pieces that the player gets for tokens. Pieces that belong to no suit are offered in a separate dialog. */
export const vipClothingActivityRewardRef = table('vipClothingActivityRewardRef', 'refId', {
  refId: 'int',
  suitId: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});

/** Whole suits that the player gets for tokens. `cost` is the price for VIP players, `oldPrice` the full price. */
export const vipClothingActivitySuitRef = table('vipClothingActivitySuitRef', 'suitRefId', {
  suitRefId: 'int>ClothingSuitRef',
  scale: 'num',
  cost: 'reward',
  oldPrice: 'reward',
  reward: 'reward',
});

/** Tasks that reward players with tokens for the suits of the VIP outfit event. */
export const vipClothingActivityTaskRef = table('vipClothingActivityTaskRef', 'refId', {
  refId: 'int',
  type: 'int',
  typeDesc: 'text',
  desc: 'text',
  finishCondition: 'goal',
  targetLocation: 'int>GetAwayRef',
  reward: 'reward',
});

/** Packs that contain tokens: free, for items (`cost`) or for real money (`productId`). */
export const vipClothingActivityGiftRef = table('vipClothingActivityGiftRef', 'giftId', {
  giftId: 'int',
  desc: 'text',
  cost: 'reward',
  productId: 'int',
  buyLimit: 'int',
  reward: 'reward',
});
