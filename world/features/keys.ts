import { giftOf } from '#features/activity/KeyRules';
import type { keyGifts, keyTasks } from '#kit/activity/keyTables';
import type { CmdPayType } from '#protocol/net';
import { packs, type Sold } from '../kit/activity/packs';
import { dayTask, tasks } from '../kit/activity/tasks';
import type { Player } from '../Player';
import { vipExpToday } from './recharge';

/** Where the keys of a game come from: tasks, some each day, … */
export const keyTasksOf = (table: ReturnType<typeof keyTasks>, tell: Parameters<typeof tasks>[0]['tell']) =>
  tasks({
    rows: (rows) => rows(table).map((row) => dayTask({ ...row, sevenDayGoalTaskRefId: row.refId })),
    ...(tell && { tell }),
  });

/** … and gifts, so many a day. */
export const keyGiftsOf = (
  table: ReturnType<typeof keyGifts>,
  sale: { readonly payType?: CmdPayType; readonly tell?: (player: Player, sold: Sold) => void } = {},
) =>
  packs({
    rows: (rows) => rows(table).map(giftOf),
    isOpen: ({ charge }, { round }) => charge === 0 || vipExpToday(round.player) >= charge,
    daily: true,
    ...sale,
  });
