import { table } from '#data/ref/table';

/** Gifts for the first payment of a day. `days` is the first day of the activity on which the row applies. */
export const stochasticRechargeGiftRef = table('stochasticRechargeGiftRef', 'refId', {
  refId: 'int',
  days: 'int',
  reward: 'reward',
});
