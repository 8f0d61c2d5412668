import { table } from '#data/ref/table';

/** What is reached by paying. */
export const dyCumulativeChargeRef = table(
  'DyCumulativeChargeRef',
  {
    refId: 'int',
    desc: 'text',
    /** VIP experience from purchases. */
    vipExp: 'int',
    reward: 'reward',
  },
  'refId',
);

/** What is reached by spending diamonds. */
export const diamondConsumeRewardRef = table(
  'diamondConsumeRewardRef',
  { refId: 'int', costNum: 'int', reward: 'reward' },
  'refId',
);
