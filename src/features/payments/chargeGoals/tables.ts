import { table } from '#data/ref/table';

/** Goals of the activity that rewards the total of a player's payments, measured in VIP experience. */
export const dyCumulativeChargeRef = table('DyCumulativeChargeRef', 'refId', {
  refId: 'int',
  desc: 'text',
  /** VIP experience that the player must gain from payments during the activity to reach the goal. */
  vipExp: 'int',
  reward: 'reward',
});

/** Goals of the activity that rewards spending diamonds. */
export const diamondConsumeRewardRef = table('diamondConsumeRewardRef', 'refId', {
  refId: 'int',
  costNum: 'int',
  reward: 'reward',
});
