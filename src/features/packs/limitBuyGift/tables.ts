import { table } from '#data/ref/table';

/** Packs with a purchase limit, sold on three tab pages. */
export const limitBuyGiftActivityRef = table('limitBuyGiftActivityRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Tab page that sells the pack: 0 = limited-time packs, 1 = monthly packs, 2 = packs for diamonds. */
  clientPage: 'int',
  /** How players pay: 0 = free, 1 = with real money, 2 = with items. */
  type: 'int',
  limitCount: 'int',
  /** Number of days on which the player gets the reward, starting on the day of purchase. 0 = once, at the purchase. */
  rewardDay: 'int',
  /** Packs that the player must buy first, and how often, as "packId_count#packId_count". */
  preGift: 'str',
  productId: 'int',
  cost: 'reward',
  reward: 'reward',
  vipLevel: 'int>VipLevelRef',
  watchAd: 'int',
});
