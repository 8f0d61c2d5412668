import { table } from '#data/ref/table';

/** Tasks of which an activity brings some every day: by their type they have a tab of that day. */
export const dayTasks = (name: string) =>
  table(name, 'sevenDayGoalTaskRefId', {
    sevenDayGoalTaskRefId: 'int',
    days: 'int',
    type: 'int',
    typeName: 'text',
    desc: 'text',
    finishCondition: 'goal',
    reward: 'reward',
    targetLocation: 'int>GetAwayRef',
  });
