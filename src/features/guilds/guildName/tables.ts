import { table } from '#data/ref/table';

/** Tasks of the activity in which the members of a guild share an affix. */
export const guildSameNameTaskRef = table('guildSameNameTaskRef', 'refId', {
  refId: 'int',
  /** 1: actions of the members. 2: number of members whose names contain the affix. */
  type: 'int',
  name: 'text',
  count: 'int',
  /** `type` is the action that counts, `daily` how much of it each bot contributes a day. */
  finishCondition: 'goal',
  reward: 'reward',
  /** Number of members who can claim the reward. */
  rewardCount: 'int',
});
