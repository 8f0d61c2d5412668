import { table } from '#data/ref/table';

/** Prizes of the lottery pools. `classRefId` is a group of prizes within a pool, `weight` the relative chance. */
export const poolItemRef = table('PoolItemRef', 'poolItemRefId', {
  poolItemRefId: 'int',
  classRefId: 'int>PoolRef',
  itemRefId: 'reward',
  weight: 'int',
});

/** Recruiting tasks of a new player's first week. */
export const talentTaskRef = table('TalentTaskRef', 'id', {
  id: 'int',
  /** Tab of the task view in which the task is listed. */
  group: 'int',
  groupName: 'text',
  sort: 'int',
  name: 'text',
  count: 'num',
  finishCondition: 'goal',
  reward: 'reward',
  nextTask: 'int>TalentTaskRef',
  /** Chain to which the task belongs. Only one task of a chain is listed at a time. */
  group2: 'int',
});
