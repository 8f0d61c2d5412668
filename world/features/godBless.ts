import { adRef } from '#features/godBless/tables';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '../handlers';
import { constantNumber, constantText } from '../kit/constants';
import { goodsOf, grant } from '../kit/goods';
import { remember } from '../kit/remember';
import { tableOf } from '../kit/tables';
import { ofToday } from '../kit/today';
import type { Player } from '../Player';
import { isFunctionOpen } from './levels';

const steps = tableOf(adRef);
const most = constantNumber('ADCount');
const gift = constantText('ADReward');

const memory = remember('godBless', () => ({ day: 0, count: 0, taken: [] as number[] }));
const todayOf = (player: Player) => ofToday(memory(player), player.world, { count: 0, taken: [] });

export const handlers: Handlers = {
  [CmdCode.AdInfo]: (player) => {
    const { count, taken } = todayOf(player);
    return { count, rewardCount: taken };
  },
  [CmdCode.AdWatch]: (player) => {
    const today = todayOf(player);
    if (!isFunctionOpen(player, eOpenRefId.ADGodBless) || today.count >= most) throw new Refusal('今天的小片都看完了');
    today.count++;
    return { count: today.count, reward: grant(player, goodsOf(gift)) };
  },
  [CmdCode.AdGetReward]: (player, { countRefId }) => {
    const { count, taken } = todayOf(player);
    const step = steps.get(countRefId);
    if (!step || count < countRefId || taken.includes(countRefId)) throw new Refusal('这份奖励现在不能领');
    taken.push(countRefId);
    return { countRefId, reward: grant(player, goodsOf(step.reward)) };
  },
};
