import { giftOf, type KeyGifts, type KeyTasks } from '#features/activities/activity/KeyRules';
import { vipExpToday } from '#features/payments/recharge/world/recharge';
import { packs } from './packs';
import { dayTask, tasks } from './tasks';

/** Where the keys of a game come from: tasks, some each day, … */
export const keyTasksOf = (table: KeyTasks, plan: Omit<Parameters<typeof tasks>[0], 'rows'>) =>
  tasks({ rows: (rows) => rows(table).map(dayTask), ...plan });

/** … and gifts, so many a day. */
export const keyGiftsOf = (
  table: KeyGifts,
  sale: Pick<Parameters<typeof packs>[0], 'payType' | 'tell' | 'useless'> = {},
) =>
  packs({
    rows: (rows) => rows(table).map(giftOf),
    isOpen: ({ charge }, { round }) => charge === 0 || vipExpToday(round.player) >= charge,
    daily: true,
    ...sale,
  });
