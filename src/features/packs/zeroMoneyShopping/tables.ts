import { table } from '#data/ref/table';

/** Packs whose price is refunded some days later. */
export const zeroBuyRef = table('ZeroBuyRef', 'refId', {
  refId: 'int@getZeroOffer',
  name: 'text',
  reward: 'reward',
  cost: 'reward',
  returnReward: 'reward',
  /**
   * Number of days with a daily reward, from the day of purchase on. The price is refunded when the last one begins.
   */
  days: 'int',
  /** Reward for each of these days. Empty for none. */
  dailyReward: 'reward',
  /** Required player level, and VIP level. */
  limit: 'int>PlayerLevelRef',
  vipLevel: 'int>VipLevelRef',
});
