import { table } from '#data/ref/table';

/** Income per hour for each rank. Only the first item of `minRwd` is paid. */
export const arenaRankRef = table('ArenaRankRef', 'rank', { rank: 'int', minRwd: 'reward' });

/** Galleries of the arena: ranges of ranks from `rankUpperLimit` (best) to `rankLowLimit`, the highest first. */
export const arenaPartitionRef = table('ArenaPartitionRef', 'refId', {
  refId: 'int',
  rankUpperLimit: 'int',
  rankLowLimit: 'int',
  buildingName: 'text',
  /** Reward for reaching this gallery (a range of ranks) for the first time. */
  reward: 'reward',
});

/** Weekly arena rewards by rank. They change when a server has been open for `serverOpenDays` days. */
export const arenaRankRewardRef = table('ArenaRankRewardRef', ['refId', 'serverOpenDays', 'sort'], {
  refId: 'int',
  serverOpenDays: 'int',
  sort: 'int',
  rank: 'str',
  desc: 'text',
  reward: 'reward',
});
