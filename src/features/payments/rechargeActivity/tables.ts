import { type Columns, table } from '#data/ref/table';

const goal = { refId: 'int', target: 'int', reward: 'reward' } as const satisfies Columns;

/**
 * Amounts that the player has to pay for a reward: within a day here, during the whole activity in
 * `accRechargeGiftRef`.
 */
export const dailyRechargeGiftRef = table('dailyRechargeGiftRef', 'refId', goal);
export const accRechargeGiftRef = table('accRechargeGiftRef', 'refId', goal);

/** Numbers of consecutive days on which the player has to pay for a reward. */
export const signInRechargeCountRef = table('signInRechargeCountRef', 'refId', {
  refId: 'int',
  days: 'int',
  title: 'text',
  reward: 'reward',
});
