import { table } from '#data/ref/table';

/** What it costs to turn the wheel; only row 1 counts. */
export const treasureRef = table('treasureRef', { refId: 'int', onceCost: 'reward', tenCost: 'reward' }, 'refId');

/** The places of the wheel, from 1. */
export const treasureRewardRef = table(
  'treasureRewardRef',
  {
    index: 'int',
    reward: 'reward',
    weight: 'int',
    /** How often it can be won; 0 is no limit. */
    specialTimes: 'int',
  },
  'index',
);

/** For so many draws on a day. */
export const treasureDailyRewardRef = table(
  'treasureDailyRewardRef',
  { refId: 'int', number: 'int', reward: 'reward' },
  'refId',
);
