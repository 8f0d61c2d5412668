import { table } from '#data/ref/table';

/** `finishCondition`: what is counted (`type`), of which thing (`condition`), and how much of it (`target`). */
export const mainTaskRef = table('MainTaskRef', 'id', {
  id: 'int',
  /** Its place in the line; only the first task that is not claimed yet is there. */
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
  /** The function without which it can't be done: nobody has the task before that opens. */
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

/** Boxes that open at so many points of a kind of task. */
export const activeRewardRef = table('ActiveRewardRef', 'activeRewardRefId', {
  activeRewardRefId: 'int',
  type: 'int',
  needActive: 'reward',
  reward: 'reward',
});
