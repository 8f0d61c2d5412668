import { table } from '#data/ref/table';

/** Income of each rank. Only the first item of `minRwd` is paid, once per hour. */
export const arenaRankRef = table('ArenaRankRef', 'rank', { rank: 'int', minRwd: 'reward' });

/** Galleries, highest first. `rankUpperLimit` is the best rank in the gallery, so it is the smaller number. */
export const arenaPartitionRef = table('ArenaPartitionRef', 'refId', {
  refId: 'int',
  rankUpperLimit: 'int',
  rankLowLimit: 'int',
  buildingName: 'text',
  /** Reward for reaching the gallery for the first time. */
  reward: 'reward',
});

/** Weekly rewards by range of ranks. `serverOpenDays` is the server's age in days from which a row applies. */
export const arenaRankRewardRef = table('ArenaRankRewardRef', ['refId', 'serverOpenDays', 'sort'], {
  refId: 'int',
  serverOpenDays: 'int',
  sort: 'int',
  rank: 'str',
  desc: 'text',
  reward: 'reward',
});
