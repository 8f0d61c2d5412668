import { table } from '#data/ref/table';

/** Packs whose price is refunded some days later. */
export const zeroBuyRef = table('ZeroBuyRef', 'refId', {
  refId: 'int@getZeroOffer',
  name: 'text',
  reward: 'reward',
  cost: 'reward',
  returnReward: 'reward',
  /** Day on which the price is refunded. Day 1 is the day of purchase. Daily rewards, if any, end after this day. */
  days: 'int',
  /** Reward for each day from the purchase to the refund. Empty if the pack has no daily rewards. */
  dailyReward: 'reward',
  /** Player level that is required to buy the pack. `vipLevel` is the required VIP level. */
  limit: 'int>PlayerLevelRef',
  vipLevel: 'int>VipLevelRef',
});
