import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { sevenSignRef } from '../tables';

interface Memory {
  /** Number of days on which the player has logged in, and the latest of these days. */
  days: number;
  day: number;
  readonly taken: number[];
}

const gifts = loadRows(sevenSignRef);
const memory = definePlayerState<Memory>(
  'sevenDaySign',
  () => ({ days: 0, day: -1, taken: [] }),
  // Bots start with all gifts claimed.
  () => ({ days: gifts.length, taken: gifts.map(({ refId }) => refId) }),
);

/**
 * Counts today as a login day. Clients send a request after each login and at midnight. The count stops at 8, which
 * means that the seven days are over.
 */
function updateLoginDays(player: Player): Memory {
  const own = memory(player);
  const today = player.world.clock.dayOf();
  if (own.day !== today && own.days <= gifts.length) Object.assign(own, { day: today, days: own.days + 1 });
  return own;
}

export const requestHandlers: Handlers = {
  [CmdCode.SevenDaySignInfo]: (player) => {
    const { days, taken } = updateLoginDays(player);
    return { cumulativeLoginDays: days, receivedRefId: taken };
  },
  [CmdCode.SevenDaySign]: (player, { refId }) => {
    const { days, taken } = updateLoginDays(player);
    const gift = gifts.get(refId);
    if (!gift || refId > days || taken.includes(refId)) throw new Refusal('这一天的礼物现在不能领');
    taken.push(refId);
    return { receivedRefId: taken, reward: grant(player, resolveGoods(gift.reward)) };
  },
};
