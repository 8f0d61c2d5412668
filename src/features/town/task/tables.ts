import { table } from '#data/ref/table';

/**
 * Main tasks. `finishCondition` has the counted action (`type`), the id of the thing it must be done to (`condition`, 0
 * for any) and the number to reach (`target`).
 */
export const mainTaskRef = table('MainTaskRef', 'id', {
  id: 'int',
  /** Position in the order of main tasks. The player has only one main task at a time. */
  sort: 'int',
  desc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

export const dailyTaskRef = table('DailyTaskRef', 'id', {
  id: 'int',
  desc: 'text',
  sort: 'int',
  count: 'num',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
  /** Function that the task needs. Players don't get the task before it is open. */
  fnId: 'int>FunctionOpenRef',
});

export const achievementTaskRef = table('AchievementTaskRef', 'id', {
  id: 'int',
  name: 'text',
  sort: 'int',
  desc: 'text',
  preTask: 'int>AchievementTaskRef',
  nextTask: 'int>AchievementTaskRef',
  count: 'num',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

/** Reward boxes that open at a number of points from tasks of one type. */
export const activeRewardRef = table('ActiveRewardRef', 'activeRewardRefId', {
  activeRewardRefId: 'int',
  type: 'int',
  needActive: 'reward',
  reward: 'reward',
});
