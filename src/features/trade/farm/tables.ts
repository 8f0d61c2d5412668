import { table } from '#data/ref/table';

/** Conditions and price of farm plots. Players need the `level` or the `vip` level; 0 disables a condition. */
export const farmUnlockRef = table('FarmUnlockRef', 'refId', {
  refId: 'int',
  level: 'int>PlayerLevelRef',
  vip: 'int>VipLevelRef',
  cost: 'reward',
});

/** Seeds. `time` is the growing time in seconds, `reward` what the player gets for a harvest. */
export const farmSeedRef = table('FarmSeedRef', 'refId', {
  refId: 'int>ItemRef',
  time: 'int',
  fruit: 'str@getItem',
  reward: 'reward',
});

/** Fertilizers. Each one shortens the growing time of a plant by `seconds`. */
export const farmFoodRef = table('FarmFoodRef', 'refId', { refId: 'int>ItemRef', seconds: 'int' });
