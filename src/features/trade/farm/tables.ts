import { table } from '#data/ref/table';

/**
 * Unlock conditions and price of each plot. Reaching the level or the VIP level is enough; 0 disables that condition.
 */
export const farmUnlockRef = table('FarmUnlockRef', 'refId', {
  refId: 'int',
  level: 'int>PlayerLevelRef',
  vip: 'int>VipLevelRef',
  cost: 'reward',
});

/** Seeds: growing time in seconds, picture of the fruit, and the reward of a harvest. */
export const farmSeedRef = table('FarmSeedRef', 'refId', {
  refId: 'int>ItemRef',
  time: 'int',
  fruit: 'str@getItem',
  reward: 'reward',
});

/** Fertilizers, and the seconds of growing time that each saves. */
export const farmFoodRef = table('FarmFoodRef', 'refId', { refId: 'int>ItemRef', seconds: 'int' });
