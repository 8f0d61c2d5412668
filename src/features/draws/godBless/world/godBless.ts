import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { constantNumber, constantText } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { adRef } from '../tables';

const steps = loadRows(adRef);
const most = constantNumber('ADCount');
const gift = constantText('ADReward');

const memory = definePlayerState('godBless', () => ({ day: 0, count: 0, taken: [] as number[] }));
const todayOf = (player: Player) => resetDaily(memory(player), player.world, { count: 0, taken: [] });

export const requestHandlers: Handlers = {
  [CmdCode.AdInfo]: (player) => {
    const { count, taken } = todayOf(player);
    return { count, rewardCount: taken };
  },
  [CmdCode.AdWatch]: (player) => {
    const today = todayOf(player);
    if (!isFeatureOpen(player, eOpenRefId.ADGodBless) || today.count >= most) throw new Refusal('今天的短片都看完了');
    today.count++;
    return { count: today.count, reward: grant(player, resolveGoods(gift)) };
  },
  [CmdCode.AdGetReward]: (player, { countRefId }) => {
    const { count, taken } = todayOf(player);
    const step = steps.get(countRefId);
    if (!step || count < countRefId || taken.includes(countRefId)) throw new Refusal('这份奖励现在不能领');
    taken.push(countRefId);
    return { countRefId, reward: grant(player, resolveGoods(step.reward)) };
  },
};
