import { type Columns, table } from '#data/ref/table';

const goal = { refId: 'int', target: 'int', reward: 'reward' } as const satisfies Columns;

/** Goals for payments within a day, and within the whole activity. */
export const dailyRechargeGiftRef = table('dailyRechargeGiftRef', 'refId', goal);
export const accRechargeGiftRef = table('accRechargeGiftRef', 'refId', goal);

/** Goals for consecutive days with a payment. */
export const signInRechargeCountRef = table('signInRechargeCountRef', 'refId', {
  refId: 'int',
  days: 'int',
  title: 'text',
  reward: 'reward',
});
