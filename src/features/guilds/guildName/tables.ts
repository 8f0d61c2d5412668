import { table } from '#data/ref/table';

/** What a guild does together to go by one name. */
export const guildSameNameTaskRef = table('guildSameNameTaskRef', 'refId', {
  refId: 'int',
  /** 1 for deeds, 2 for how many carry the guild's affix. */
  type: 'int',
  name: 'text',
  count: 'int',
  /** What is counted (`type`), and how much of it a member who is not played does in a day (`daily`). */
  finishCondition: 'goal',
  reward: 'reward',
  /** So many members can have it. */
  rewardCount: 'int',
});
