import { table } from '#data/ref/table';

/** What a first purchase brings at once, by its size. */
export const firstChargeRef = table('firstChargeRef', 'refId', {
  refId: 'int',
  name: 'text',
  reward: 'reward',
  /** What she is shown of it. */
  mainReward: 'reward',
});

/** And on the days after. */
export const firstChargeDailyRewardRef = table('firstChargeDailyRewardRef', ['refId', 'days'], {
  refId: 'int',
  days: 'int',
  reward: 'reward',
});
