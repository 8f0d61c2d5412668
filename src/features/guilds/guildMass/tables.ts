import { table } from '#data/ref/table';

/** What a guild does together while an activity runs. */
export const guildMassTaskRef = table('guildMassTaskRef', 'refId', {
  refId: 'int',
  name: 'text',
  count: 'int',
  /** What is counted (`type`), and how much of it a member who is not played does in a day (`daily`). */
  finishCondition: 'goal',
  /** For the president, and how many presidents can have it: the office may change hands. */
  reward: 'reward',
  rewardCount: 'int',
  memberReward: 'reward',
  memberRewardCount: 'int',
});
