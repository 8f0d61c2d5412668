import { table } from '#data/ref/table';

/** Declares a design table of tasks that unlock day by day. `type` is the number of the tab, `typeName` its label. */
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
