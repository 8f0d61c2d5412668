import { table } from '#data/ref/table';

/** What is reached by paying. */
export const dyCumulativeChargeRef = table('DyCumulativeChargeRef', 'refId', {
  refId: 'int',
  desc: 'text',
  /** VIP experience from purchases. */
  vipExp: 'int',
  reward: 'reward',
});

/** What is reached by spending diamonds. */
export const diamondConsumeRewardRef = table('diamondConsumeRewardRef', 'refId', {
  refId: 'int',
  costNum: 'int',
  reward: 'reward',
});
