import { playerIdentityRef } from '#data/ref/tables/tables';
import { areGradeTasksClaimed } from '#features/town/task/world/tasks';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { pastActionCounts, recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { World } from '#world/world';

const grades = loadRows(playerIdentityRef);

/** Day number (`clock.dayOf`) of the last daily pay that the player collected. -1: none in the current grade. */
const lastPay = definePlayerState('gradePay', () => ({ day: -1 }));

pastActionCounts.set('grade', ({ record }) => record.identityRefId - 1);

export const requestHandlers: Handlers = {
  [CmdCode.IdentityUp]: (player) => {
    const { record } = player;
    if (!grades.get(record.identityRefId + 1)) throw new Refusal('已经是最高的头衔了');
    if (!areGradeTasksClaimed(player)) throw new Refusal('头衔任务还没有做完');
    const goods = resolveGoods(grades.get(record.identityRefId)!.reward);
    record.identityRefId++;
    // Send the new grade to the client, which uses it in the main city and for the shop income.
    const int64Value = record.identityRefId;
    player.tell(CmdCode.PlayerBc, { attr: [{ key: 'identityRefId', type: 'int64', int64Value }] });
    lastPay(player).day = -1;
    const reward = grant(player, goods);
    recordAction(player, 'grade');
    return { newIdentityRefId: record.identityRefId, reward };
  },
  [CmdCode.IdentityDailyReward]: (player) => {
    const today = player.world.clock.dayOf();
    if (lastPay(player).day === today) throw new Refusal('今天的俸禄已经领过了');
    lastPay(player).day = today;
    const reward = grant(player, resolveGoods(grades.get(player.record.identityRefId)!.dailyReward));
    recordAction(player, 'pay');
    return { reward };
  },
};

export function start(world: World): void {
  // Clients hide the daily pay at midnight. Show the new day's pay to players who are online.
  world.clock.each('day', () => {
    for (const player of world.online()) {
      player.tell(CmdCode.PlayerBc, { attr: [{ key: 'dailyReward', type: 'bool', boolValue: true }] });
    }
  });
  world.events.on('profile', (player, record) => {
    record.dailyReward = lastPay(player).day !== world.clock.dayOf();
  });
}
