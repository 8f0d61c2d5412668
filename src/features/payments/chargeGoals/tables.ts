import { table } from '#data/ref/table';

/** Goals for payments. */
export const dyCumulativeChargeRef = table('DyCumulativeChargeRef', 'refId', {
  refId: 'int',
  desc: 'text',
  /** VIP experience that the player must gain by payments during the activity. */
  vipExp: 'int',
  reward: 'reward',
});

/** Goals for spent diamonds. */
export const diamondConsumeRewardRef = table('diamondConsumeRewardRef', 'refId', {
  refId: 'int',
  costNum: 'int',
  reward: 'reward',
});
