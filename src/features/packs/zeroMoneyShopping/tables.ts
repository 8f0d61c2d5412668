import { table } from '#data/ref/table';

/** Packs whose price comes back some days later. */
export const zeroBuyRef = table('ZeroBuyRef', 'refId', {
  refId: 'int@getZeroOffer',
  name: 'text',
  reward: 'reward',
  cost: 'reward',
  returnReward: 'reward',
  /** The price comes back when the last of them begins; the first is the day of the purchase. */
  days: 'int',
  /** Comes on each of the days; empty for nothing. */
  dailyReward: 'reward',
  /** The level and the VIP level that it takes. */
  limit: 'int>PlayerLevelRef',
  vipLevel: 'int>VipLevelRef',
});
