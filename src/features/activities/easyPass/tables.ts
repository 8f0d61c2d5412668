import { table } from '#data/ref/table';

/** What the advanced pass brings and costs, and the price of a level. */
export const easyPassTypeRef = table(
  'easyPassTypeRef',
  { refId: 'int', reward: 'reward', productId: 'int', levelCost: 'reward', suitId: 'int>ClothingSuitRef' },
  'refId',
);

export const easyPassLevelRewardRef = table(
  'easyPassLevelRewardRef',
  {
    level: 'int',
    /** To leave this level. */
    needExp: 'int',
    baseReward: 'reward',
    /** For those who have the advanced pass. */
    advancedReward: 'reward',
    /** 1: to be looked forward to. */
    special: 'int',
  },
  'level',
);

const task = {
  refId: 'int',
  desc: 'text',
  finishCondition: 'json',
  /** Experience of the pass. */
  reward: 'int',
  targetLocation: 'str>GetAwayRef',
} as const;
export const easyPassDailyTaskRef = table('easyPassDailyTaskRef', { ...task, special: 'int' }, 'refId');
export const easyPassWeeklyTaskRef = table('easyPassWeeklyTaskRef', task, 'refId');

export const easyPassExchangeRef = table(
  'easyPassExchangeRef',
  { sort: 'int', reward: 'reward', cost: 'reward', count: 'int' },
  'sort',
);
