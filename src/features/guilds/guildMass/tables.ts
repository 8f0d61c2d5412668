import { table } from '#data/ref/table';

/** Tasks that the members of a guild complete together. */
export const guildMassTaskRef = table('guildMassTaskRef', 'refId', {
  refId: 'int',
  name: 'text',
  count: 'int',
  /** JSON with the action that the task counts (`type`) and its average number per bot and day (`daily`). */
  finishCondition: 'goal',
  /**
   * Reward for the guild's president. `rewardCount` is the maximum number of claims: more than one president can claim
   * the reward if the guild gets a new one.
   */
  reward: 'reward',
  rewardCount: 'int',
  memberReward: 'reward',
  memberRewardCount: 'int',
});
