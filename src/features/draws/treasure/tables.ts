import { table } from '#data/ref/table';

/** So many tickets can be bought at once. */
export const MOST_BOUGHT = 99;

/** What it costs to turn the wheel; only row 1 counts. */
export const treasureRef = table('treasureRef', 'refId', { refId: 'int', onceCost: 'reward', tenCost: 'reward' });

/** The places of the wheel, from 1. */
export const treasureRewardRef = table('treasureRewardRef', 'index', {
  index: 'int',
  reward: 'reward',
  weight: 'int',
  /** How often it can be won; 0 is no limit. */
  specialTimes: 'int',
});

/** For so many draws on a day. */
export const treasureDailyRewardRef = table('treasureDailyRewardRef', 'refId', {
  refId: 'int',
  number: 'int',
  reward: 'reward',
});
