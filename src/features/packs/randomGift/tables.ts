import { table } from '#data/ref/table';

/** What one purchase a day brings, from a day of the activity on. */
export const stochasticRechargeGiftRef = table('stochasticRechargeGiftRef', 'refId', {
  refId: 'int',
  days: 'int',
  reward: 'reward',
});
