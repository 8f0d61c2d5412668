import { table } from '#data/ref/table';

/** Guild tasks of the activity in which members add a common word (the affix) to their names. */
export const guildSameNameTaskRef = table('guildSameNameTaskRef', 'refId', {
  refId: 'int',
  /** 1: counts actions of the members. 2: counts members whose names contain the guild's affix. */
  type: 'int',
  name: 'text',
  count: 'int',
  /** JSON with the action that the task counts (`type`) and its average number per bot and day (`daily`). */
  finishCondition: 'goal',
  reward: 'reward',
  /** Maximum number of members who can claim the reward. */
  rewardCount: 'int',
});
