import { table } from '#data/ref/table';

/** Rewards that players can claim on the day of their first payments, by payment tier. */
export const firstChargeRef = table('firstChargeRef', 'refId', {
  refId: 'int',
  name: 'text',
  reward: 'reward',
  /** Rewards that the dialog shows as large pictures: an outfit, or a partner and a pet. */
  mainReward: 'reward',
});

/** Rewards for the days after a player's first payment, by payment tier. Day 1 is the day of the payment. */
export const firstChargeDailyRewardRef = table('firstChargeDailyRewardRef', ['refId', 'days'], {
  refId: 'int',
  days: 'int',
  reward: 'reward',
});
