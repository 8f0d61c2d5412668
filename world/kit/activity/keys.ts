import { giftOf, type KeyGifts, type KeyTasks } from '#features/activities/activity/KeyRules';
import { vipExpToday } from '#features/payments/recharge/world/recharge';
import type { CmdPayType } from '#protocol/net';
import type { Player } from '../../Player';
import { type Packs, packs, type Sold } from './packs';
import { dayTask, tasks } from './tasks';

/** Where the keys of a game come from: tasks, some each day, … */
export const keyTasksOf = (table: KeyTasks, tell: Parameters<typeof tasks>[0]['tell']) =>
  tasks({
    rows: (rows) => rows(table).map(dayTask),
    ...(tell && { tell }),
  });

/** … and gifts, so many a day. */
export const keyGiftsOf = (
  table: KeyGifts,
  sale: {
    readonly payType?: CmdPayType;
    readonly tell?: (player: Player, sold: Sold) => void;
    /** Its keys, once there is nothing left that they open. */
    readonly useless?: (gifts: Pick<Packs, 'round'>) => number | undefined;
  } = {},
) =>
  packs({
    rows: (rows) => rows(table).map(giftOf),
    isOpen: ({ charge }, { round }) => charge === 0 || vipExpToday(round.player) >= charge,
    daily: true,
    ...sale,
  });
