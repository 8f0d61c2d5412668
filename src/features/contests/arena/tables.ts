import { table } from '#data/ref/table';

/** What a place earns: the first of its items comes every hour. */
export const arenaRankRef = table('ArenaRankRef', 'rank', { rank: 'int', minRwd: 'reward' });

/** The galleries of the hall, the highest first. Those who are better have the smaller numbers. */
export const arenaPartitionRef = table('ArenaPartitionRef', 'refId', {
  refId: 'int',
  rankUpperLimit: 'int',
  rankLowLimit: 'int',
  buildingName: 'text',
  /** For who reaches it for the first time. */
  reward: 'reward',
});

/** What a week brings, by the age of the server in days. */
export const arenaRankRewardRef = table('ArenaRankRewardRef', ['refId', 'serverOpenDays', 'sort'], {
  refId: 'int',
  serverOpenDays: 'int',
  sort: 'int',
  rank: 'str',
  desc: 'text',
  reward: 'reward',
});
