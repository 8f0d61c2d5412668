import { table } from '#data/ref/table';

/** What a class of a pool can bring; `weight` says how often. */
export const poolItemRef = table('PoolItemRef', 'poolItemRefId', {
  poolItemRefId: 'int',
  classRefId: 'int>PoolRef',
  itemRefId: 'reward',
  weight: 'int',
});

export const talentTaskRef = table('TalentTaskRef', 'id', {
  id: 'int',
  /** The tab that lists it. */
  group: 'int',
  groupName: 'text',
  sort: 'int',
  name: 'text',
  count: 'num',
  finishCondition: 'goal',
  reward: 'reward',
  nextTask: 'int>TalentTaskRef',
  /** Steps of one chain share it. */
  group2: 'int',
});
