import { table } from '#data/ref/table';

/** Declares a table of tasks that unlock day by day. `type` and `typeName` are the tab within the day. */
export const dayTaskTable = (name: string) =>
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
