import { giftOf, type KeyGifts, type KeyTasks } from '#features/activities/activity/KeyRules';
import { vipExpToday } from '#features/payments/recharge/world/recharge';
import type { CmdPayType } from '#protocol/net';
import type { Player } from '../../Player';
import { packs, type Sold } from './packs';
import type { Round } from './parts';
import { dayTask, tasks } from './tasks';

/** Where the keys of a game come from: tasks, some each day, … */
export const keyTasksOf = (table: KeyTasks, plan: Omit<Parameters<typeof tasks>[0], 'rows'>) =>
  tasks({ rows: (rows) => rows(table).map(dayTask), ...plan });

/** … and gifts, so many a day. */
export const keyGiftsOf = (
  table: KeyGifts,
  sale: {
    readonly payType?: CmdPayType;
    readonly tell?: (player: Player, sold: Sold) => void;
    /** Its keys, once there is nothing left that they open. */
    readonly useless?: (round: Round) => number | undefined;
  } = {},
) =>
  packs({
    rows: (rows) => rows(table).map(giftOf),
    isOpen: ({ charge }, { round }) => charge === 0 || vipExpToday(round.player) >= charge,
    daily: true,
    ...sale,
    useless: ({ round }) => sale.useless?.(round),
  });
