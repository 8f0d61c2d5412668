import { type Columns, table } from '#data/ref/table';

const goal = { refId: 'int', target: 'int', reward: 'reward' } as const satisfies Columns;

/** Rewards for the total of a player's payments within a day. */
export const dailyRechargeGiftRef = table('dailyRechargeGiftRef', 'refId', goal);
/** Rewards for the total of a player's payments during the activity. */
export const accRechargeGiftRef = table('accRechargeGiftRef', 'refId', goal);

/** Rewards for making a payment on each of `days` consecutive days. */
export const signInRechargeCountRef = table('signInRechargeCountRef', 'refId', {
  refId: 'int',
  days: 'int',
  title: 'text',
  reward: 'reward',
});
