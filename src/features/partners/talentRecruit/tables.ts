import { table } from '#data/ref/table';

/** Prizes of a class in a lottery pool. A higher `weight` makes a prize more likely. */
export const poolItemRef = table('PoolItemRef', 'poolItemRefId', {
  poolItemRefId: 'int',
  classRefId: 'int>PoolRef',
  itemRefId: 'reward',
  weight: 'int',
});

export const talentTaskRef = table('TalentTaskRef', 'id', {
  id: 'int',
  /** Tab that lists the task. */
  group: 'int',
  groupName: 'text',
  sort: 'int',
  name: 'text',
  count: 'num',
  finishCondition: 'goal',
  reward: 'reward',
  nextTask: 'int>TalentTaskRef',
  /** Chain of tasks that the task belongs to. */
  group2: 'int',
});
