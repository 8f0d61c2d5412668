import { table } from '#data/ref/table';

/** Main tasks. `finishCondition` defines which action completes the task, and how often the player must do it. */
export const mainTaskRef = table('MainTaskRef', 'id', {
  id: 'int',
  /** Position in the order of main tasks. The player has only one main task at a time. */
  sort: 'int',
  desc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

/** Daily tasks, which start again at midnight. */
export const dailyTaskRef = table('DailyTaskRef', 'id', {
  id: 'int',
  desc: 'text',
  sort: 'int',
  count: 'num',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
  /** Game feature that the task needs. Players get the task only after the feature has been unlocked. */
  fnId: 'int>FunctionOpenRef',
});

/** Achievements: tasks without a time limit. `preTask` and `nextTask` link achievements that follow each other. */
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

/** Reward boxes. Each box opens when the player has enough points (`needActive`) from tasks of one `type`. */
export const activeRewardRef = table('ActiveRewardRef', 'activeRewardRefId', {
  activeRewardRefId: 'int',
  type: 'int',
  needActive: 'reward',
  reward: 'reward',
});
