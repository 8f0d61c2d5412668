import { table } from '#data/ref/table';

/** One row a plot. Either the level or the VIP level is enough; 0 is no way to it. */
export const farmUnlockRef = table('FarmUnlockRef', 'refId', {
  refId: 'int',
  level: 'int>PlayerLevelRef',
  vip: 'int>VipLevelRef',
  cost: 'reward',
});

/** How many seconds a seed grows, what hangs on its tree then, and what the player gets for it. */
export const farmSeedRef = table('FarmSeedRef', 'refId', {
  refId: 'int>ItemRef',
  time: 'int',
  fruit: 'str@getItem',
  reward: 'reward',
});

/** How many seconds fertilizer saves. */
export const farmFoodRef = table('FarmFoodRef', 'refId', { refId: 'int>ItemRef', seconds: 'int' });
