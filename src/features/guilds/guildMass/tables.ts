import { table } from '#data/ref/table';

/** Tasks that a guild completes together during the activity. */
export const guildMassTaskRef = table('guildMassTaskRef', 'refId', {
  refId: 'int',
  name: 'text',
  count: 'int',
  /** `type` is the action that counts, `daily` how much of it each bot contributes a day. */
  finishCondition: 'goal',
  /**
   * Reward of the president. `rewardCount` limits how often it can be claimed in a guild, since presidents can change.
   */
  reward: 'reward',
  rewardCount: 'int',
  memberReward: 'reward',
  memberRewardCount: 'int',
});
