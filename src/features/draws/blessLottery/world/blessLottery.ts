import type { ActionName } from '#data/ref/countedActions';
import { countIncomeAsEarned } from '#features/business/building/world/buildings';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { definePlayerState } from '#world/kit/defineState';
import { grant, itemVO } from '#world/kit/goods';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { blessLotteryBuffRef, blessLotteryRef } from '../tables';

const LEAF = 100037;
const MAX_LEAVES = 20;
const INCOME_MINUTES = 10;
/** Action that earns extra income on that day, by the number of the tube from which the player drew a fortune. */
const BLESSED_ACTIONS: Readonly<Record<number, ActionName>> = { 1: 'event', 2: 'flower', 3: 'battle' };

const fortunes = loadRows(blessLotteryRef);
const buffs = loadRows(blessLotteryBuffRef);

const memory = definePlayerState('blessLottery', () => ({ day: 0, fortune: 0, prayer: 0, uses: 0 }));
const todayOf = (player: Player) => resetDaily(memory(player), player.world, { fortune: 0, prayer: 0, uses: 0 });

/** Reward of a fortune in leaves, a currency: 20 for the best fortune (id 1), 2 fewer for each following id. */
const leavesOf = (fortune: number) => ({ id: LEAF, count: MAX_LEAVES - 2 * (fortune - 1) });

function infoOf(player: Player) {
  const { fortune, prayer, uses } = todayOf(player);
  const reward = fortune ? [itemVO(leavesOf(fortune))] : [];
  return { lotteryInfo: { lotteryRefId: fortune, buffRefId: prayer, buffType: prayer, dayTimes: uses, reward } };
}

export const requestHandlers: Handlers = {
  [CmdCode.BlessLotteryInfo]: infoOf,
  [CmdCode.BlessLottery]: (player, { type }) => {
    const today = todayOf(player);
    if (!isFeatureOpen(player, eOpenRefId.blessLottery) || !BLESSED_ACTIONS[type]) throw new Refusal('现在不能祈福');
    if (today.fortune) throw new Refusal('今天已经求过签了');
    const { refId } = draw(fortunes, 1)[0]!;
    Object.assign(today, { fortune: refId, prayer: type });
    grant(player, [leavesOf(refId)]);
    return infoOf(player);
  },
};

export function start(world: World): void {
  world.events.on('happened', (player, what, count) => {
    const today = todayOf(player);
    const most = buffs.get(today.prayer, today.prayer)?.dayTimes ?? 0;
    if (BLESSED_ACTIONS[today.prayer] !== what) return;
    for (let left = Math.min(count, most - today.uses); left > 0; left--) {
      today.uses++;
      grant(player, [countIncomeAsEarned(player, INCOME_MINUTES)]);
      player.tell(CmdCode.BlessLotteryActiveBc, infoOf(player));
    }
  });
}
