import { table } from '#data/ref/table';

/** Income per hour for each rank. Only the first item of `minRwd` is paid. */
export const arenaRankRef = table('ArenaRankRef', 'rank', { rank: 'int', minRwd: 'reward' });

/**
 * Galleries of the arena, the highest first. Each covers a range of ranks, from `rankUpperLimit` (the best one) to
 * `rankLowLimit`.
 */
export const arenaPartitionRef = table('ArenaPartitionRef', 'refId', {
  refId: 'int',
  rankUpperLimit: 'int',
  rankLowLimit: 'int',
  buildingName: 'text',
  /** Reward for reaching the gallery for the first time. */
  reward: 'reward',
});

/**
 * Weekly rewards by range of ranks, for servers that have been open for at least `serverOpenDays` days. If several rows
 * with the same `refId` apply, the one with the highest `serverOpenDays` counts.
 */
export const arenaRankRewardRef = table('ArenaRankRewardRef', ['refId', 'serverOpenDays', 'sort'], {
  refId: 'int',
  serverOpenDays: 'int',
  sort: 'int',
  rank: 'str',
  desc: 'text',
  reward: 'reward',
});
