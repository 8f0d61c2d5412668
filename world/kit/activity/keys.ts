import { type KeyGiftTable, type KeyTaskTable, normalizeKeyGift } from '#features/activities/activity/KeyRules';
import { vipExpToday } from '#features/payments/recharge/world/recharge';
import { packs } from './packs';
import { roundTask, tasks } from './tasks';

/** Defines an activity's tasks whose rewards are keys, with which players pay for draws in the activity's lottery. */
export const keyTasksPart = (table: KeyTaskTable, plan: Omit<Parameters<typeof tasks>[0], 'rows'>) =>
  tasks({ rows: (rows) => rows(table).map(roundTask), endsWithPlay: true, ...plan });

/** Defines an activity's packs of lottery keys, with daily purchase limits. Some packs require a payment that day. */
export const keyPacksPart = (
  table: KeyGiftTable,
  sale: Pick<Parameters<typeof packs>[0], 'payType' | 'tell' | 'useless'> = {},
) =>
  packs({
    rows: (rows) => rows(table).map(normalizeKeyGift),
    isOpen: ({ charge }, { round }) => charge === 0 || vipExpToday(round.player) >= charge,
    daily: true,
    ...sale,
  });
