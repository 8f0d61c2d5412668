import { table } from '#data/ref/table';

/** What the advanced pass brings and costs, and the price of a level. */
export const easyPassTypeRef = table('easyPassTypeRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  productId: 'int',
  levelCost: 'reward',
  suitId: 'int>ClothingSuitRef',
});

export const easyPassLevelRewardRef = table('easyPassLevelRewardRef', 'level', {
  level: 'int',
  /** To leave this level. */
  needExp: 'int',
  baseReward: 'reward',
  /** For those who have the advanced pass. */
  advancedReward: 'reward',
  /** 1: to be looked forward to. */
  special: 'int',
});

const task = {
  refId: 'int',
  desc: 'text',
  finishCondition: 'goal',
  /** Experience of the pass. */
  reward: 'int',
  targetLocation: 'str>GetAwayRef',
} as const;
export const easyPassDailyTaskRef = table('easyPassDailyTaskRef', 'refId', { ...task, special: 'int' });
export const easyPassWeeklyTaskRef = table('easyPassWeeklyTaskRef', 'refId', task);

export const easyPassExchangeRef = table('easyPassExchangeRef', 'sort', {
  sort: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});
