/*
 * Sells the packs on the server side and pays their refunds and daily rewards. Each player has at
 * most one purchase per pack, stored under its refId, and the claims are noted in it. The due
 * dates come from the same rules that the client uses, but are checked here against the world's
 * clock. Each handler throws a Refusal before it changes anything if its conditions aren't met.
 */
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { zeroBuyRef } from '../tables';
import { dueRewardDays, refundTime } from '../ZeroBuyRules';

interface Purchase {
  readonly refId: number;
  readonly buyTime: number;
  receivedReturnReward: boolean;
  /**
   * Numbers of the claimed days, where 1 is the day of purchase.
   */
  readonly dailyRewardDays: number[];
}

const rows = loadRows(zeroBuyRef);

const memory = definePlayerState<Record<number, Purchase>>('zeroBuy', () => ({}));

/**
 * Shared by both claims. It reduces the time of purchase to the start of that day, so a pack
 * bought at 23:00 with 3 days is refunded 25 hours later, not 48.
 */
function requirePurchase(player: Player, refId: number) {
  const row = rows.get(refId);
  const info = memory(player)[refId];
  if (!row || !info) throw new Refusal('还没有买过这份礼包');
  const { clock } = player.world;
  return { row, info, purchaseDay: clock.startOf(clock.dayOf(info.buyTime)), now: clock.now() };
}

export const requestHandlers: Handlers = {
  [CmdCode.ZeroBuyInfo]: (player) => ({ info: Object.values(memory(player)) }),
  [CmdCode.ZeroBuy]: (player, { refId }) => {
    const row = rows.get(refId);
    const { level, vipLevel } = player.record;
    // An existing purchase blocks another one for good, even after its refund.
    if (!row || memory(player)[refId] || level < row.limit || vipLevel < row.vipLevel)
      throw new Refusal('现在不能购买');
    // Comes before the purchase is stored, so that an error in the deduction leaves no pack
    // behind.
    deduct(player, resolveGoods(row.cost));
    const info = { refId, buyTime: player.world.clock.now(), receivedReturnReward: false, dailyRewardDays: [] };
    memory(player)[refId] = info;
    return { info, reward: grant(player, resolveGoods(row.reward)) };
  },
  [CmdCode.ZeroBuyReturnReward]: (player, { refId }) => {
    const { row, info, purchaseDay, now } = requirePurchase(player, refId);
    if (info.receivedReturnReward || now < refundTime(row, purchaseDay)) throw new Refusal('还没到返还的日子');
    // Set before the response is built, so its info already shows the refund as claimed and a
    // repeated request is refused.
    info.receivedReturnReward = true;
    return { info, reward: grant(player, resolveGoods(row.returnReward)) };
  },
  [CmdCode.ZeroBuyDailyReward]: (player, { refId, day }) => {
    const { row, info, purchaseDay, now } = requirePurchase(player, refId);
    // Earlier days that were not claimed remain due, also after the last day. Numbers outside the
    // range from 1 to the days reached so far are refused.
    const isDue = row.dailyReward !== '' && dueRewardDays(row, purchaseDay, now).includes(day);
    if (!isDue || info.dailyRewardDays.includes(day)) throw new Refusal('这一天的奖励现在不能领');
    info.dailyRewardDays.push(day);
    return { info, reward: grant(player, resolveGoods(row.dailyReward)) };
  },
};
