import { type KeyGiftTable, type KeyTaskTable, normalizeKeyGift } from '#features/activities/activity/KeyRules';
import { vipExpToday } from '#features/payments/recharge/world/recharge';
import { packs } from './packs';
import { roundTask, tasks } from './tasks';

/** Part of an activity: tasks that bring keys for its lottery, some of them daily. */
export const keyTasksPart = (table: KeyTaskTable, plan: Omit<Parameters<typeof tasks>[0], 'rows'>) =>
  tasks({ rows: (rows) => rows(table).map(roundTask), ...plan });

/** Part of an activity: packs of keys with a daily limit. Some require a payment on the same day. */
export const keyGiftsPart = (
  table: KeyGiftTable,
  sale: Pick<Parameters<typeof packs>[0], 'payType' | 'tell' | 'useless'> = {},
) =>
  packs({
    rows: (rows) => rows(table).map(normalizeKeyGift),
    isOpen: ({ charge }, { round }) => charge === 0 || vipExpToday(round.player) >= charge,
    daily: true,
    ...sale,
  });
