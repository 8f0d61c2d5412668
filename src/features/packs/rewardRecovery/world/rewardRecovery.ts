/*
 * Records what a player would have earned on days without a login, and hands it out on request.
 * Entering the game and the change of day both run recordMissedDays, which compares today with the
 * last day online and stores the goods of each day between. The info request sums up the stored
 * days by kind, and the claim request grants them and empties the list. Both drop days that have
 * become too old first.
 */
import { playerIdentityRef } from '#data/ref/tables/tables';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { activeRewardRef } from '#features/town/task/tables';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { type Goods, grant, itemVO, mergeGoods, resolveGoods } from '#world/kit/goods';
import { isMonthCardActive, monthCardRows } from '#world/kit/monthCards';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const MAX_MISSED_DAYS = 3;

const identityRows = loadRows(playerIdentityRef);
const dailyTaskBoxes = loadRows(activeRewardRef).filter(({ type }) => type === CmdTaskType.dailyType);

/** Rewards of a missed day by kind: 1 = salary, 2 = boxes of the daily tasks, 3 = gifts of month cards. */
const missedRewards: Readonly<Record<number, (player: Player, day: number) => Goods[]>> = {
  // The identity is the one at the time of recording, not the one that the player had on the
  // missed day.
  1: ({ record }) => resolveGoods(identityRows.get(record.identityRefId)!.dailyReward),
  2: () => dailyTaskBoxes.flatMap(({ reward }) => resolveGoods(reward)),
  // Cards are checked for the missed day itself, so a card that expired during the absence still
  // counts for its earlier days.
  3: (player, day) =>
    monthCardRows.flatMap(({ refId, dailyReward }) =>
      isMonthCardActive(player, refId, day) ? resolveGoods(dailyReward) : [],
    ),
};

interface MissedDay {
  readonly day: number;
  /**
   * Goods by kind, worked out when the day is recorded and not when the player claims them.
   */
  readonly goods: Readonly<Record<number, readonly Goods[]>>;
}

interface Memory {
  /** Last day on which the player was online. */
  seen: number;
  missed: MissedDay[];
}

const memory = definePlayerState<Memory>('missedDays', () => ({ seen: 0, missed: [] }));

/** Returns the missed days whose rewards the player can still claim. Deletes older days. */
function recentMissedDays(player: Player): readonly MissedDay[] {
  const own = memory(player);
  const first = player.world.clock.dayOf() - MAX_MISSED_DAYS;
  own.missed = own.missed.filter(({ day }) => day >= first);
  return own.missed;
}

function recordMissedDays(player: Player): void {
  const own = memory(player);
  const today = player.world.clock.dayOf();
  // Starts after the last day online, but at most three days back. With seen = 100 and today =
  // 109, the loop covers 106, 107 and 108. With seen = 108, it covers nothing.
  const first = Math.max(own.seen + 1, today - MAX_MISSED_DAYS);
  // A player without an earlier login has seen = 0 and has missed nothing.
  if (own.seen > 0 && isFeatureOpen(player, eOpenRefId.rewardRecovery)) {
    for (let day = first; day < today; day++) {
      const goods = Object.entries(missedRewards).map(([kind, of]) => [kind, of(player, day)]);
      own.missed.push({ day, goods: Object.fromEntries(goods) });
    }
  }
  // This also happens while the feature is closed, so days before its opening are not added later.
  // It also keeps a second login on the same day from recording days twice.
  own.seen = today;
}

const missedGoods = (missed: readonly MissedDay[], kind: string | number): Goods[] =>
  mergeGoods(missed.flatMap(({ goods }) => goods[Number(kind)] ?? []));

export const requestHandlers: Handlers = {
  [CmdCode.RetrieveInfo]: (player) => {
    const missed = recentMissedDays(player);
    return {
      list: Object.keys(missedRewards).map((kind) => ({
        refId: Number(kind),
        days: missed.length,
        rewards: missedGoods(missed, kind).map(itemVO),
      })),
    };
  },
  [CmdCode.RetrieveGet]: (player) => {
    const missed = recentMissedDays(player);
    // Assigns a new array instead of emptying the old one, because `missed` may be that array and
    // is still needed for the grant. A repeated request finds no days.
    memory(player).missed = [];
    return {
      rewards: grant(player, mergeGoods(Object.keys(missedRewards).flatMap((kind) => missedGoods(missed, kind)))),
    };
  },
};

export function start(world: World): void {
  world.events.on('entered', recordMissedDays);
  // Moves the last day forward for players who stay online past midnight. Otherwise, their next
  // login would count those days as missed.
  world.clock.each('day', () => {
    for (const player of world.online()) recordMissedDays(player);
  });
}
