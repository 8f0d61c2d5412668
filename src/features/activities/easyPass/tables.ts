import { table } from '#data/ref/table';

/** Seasons. `productId` is the advanced pass, `reward` is given for buying it, `suitId` is the outfit to collect. */
export const easyPassTypeRef = table('easyPassTypeRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  productId: 'int',
  levelCost: 'reward',
  suitId: 'int>ClothingSuitRef',
});

/** Levels of the season pass, with the experience that they need and their rewards. */
export const easyPassLevelRewardRef = table('easyPassLevelRewardRef', 'level', {
  level: 'int',
  /** Experience needed to reach the next level. */
  needExp: 'int',
  baseReward: 'reward',
  /** Reward for players who have bought the advanced pass. */
  advancedReward: 'reward',
  /** 1 highlights the level, and previews its rewards until the player reaches it. */
  special: 'int',
});

const task = {
  refId: 'int',
  desc: 'text',
  finishCondition: 'goal',
  /** Pass experience that the player gets for the task. */
  reward: 'int',
  targetLocation: 'str>GetAwayRef',
} as const;
/** Tasks of the season pass that start again every day. */
export const easyPassDailyTaskRef = table('easyPassDailyTaskRef', 'refId', { ...task, special: 'int' });
/** Tasks of the season pass that start again every week. */
export const easyPassWeeklyTaskRef = table('easyPassWeeklyTaskRef', 'refId', task);

/** Goods that players get for the season pass's tokens, at most `count` times each. */
export const easyPassExchangeRef = table('easyPassExchangeRef', 'sort', {
  sort: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});
