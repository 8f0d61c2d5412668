import { table } from '#data/ref/table';

export const MAX_TICKETS_PER_PURCHASE = 99;

/** Cost of one draw and of ten draws. Only row 1 is used. */
export const treasureRef = table('treasureRef', 'refId', { refId: 'int', onceCost: 'reward', tenCost: 'reward' });

/** Prizes on the lottery wheel. `index` is the position on the wheel, from 1. */
export const treasureRewardRef = table('treasureRewardRef', 'index', {
  index: 'int',
  reward: 'reward',
  weight: 'int',
  /** How often a player can win the prize; 0 means without a limit. */
  specialTimes: 'int',
});

/** Daily rewards for `number` draws on the same day. */
export const treasureDailyRewardRef = table('treasureDailyRewardRef', 'refId', {
  refId: 'int',
  number: 'int',
  reward: 'reward',
});
