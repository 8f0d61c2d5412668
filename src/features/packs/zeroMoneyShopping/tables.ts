import { table } from '#data/ref/table';

/** Packs whose price is refunded some days later. */
export const zeroBuyRef = table('ZeroBuyRef', 'refId', {
  refId: 'int@getZeroOffer',
  name: 'text',
  reward: 'reward',
  cost: 'reward',
  returnReward: 'reward',
  /**
   * Number of days with a daily reward, including the day of purchase. The price is refunded at the beginning of the
   * last day.
   */
  days: 'int',
  /** Reward for each day. Empty if the pack has no daily rewards. */
  dailyReward: 'reward',
  /** Player level that is required to buy the pack. `vipLevel` is the required VIP level. */
  limit: 'int>PlayerLevelRef',
  vipLevel: 'int>VipLevelRef',
});
