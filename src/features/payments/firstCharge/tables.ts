import { table } from '#data/ref/table';

/** Rewards of each tier on the day of the purchase. */
export const firstChargeRef = table('firstChargeRef', 'refId', {
  refId: 'int',
  name: 'text',
  reward: 'reward',
  /** Rewards that the dialog shows as large pictures: an outfit, or a partner and a pet. */
  mainReward: 'reward',
});

/** Rewards of each tier on the following days. Day 1 is the day of the purchase. */
export const firstChargeDailyRewardRef = table('firstChargeDailyRewardRef', ['refId', 'days'], {
  refId: 'int',
  days: 'int',
  reward: 'reward',
});
