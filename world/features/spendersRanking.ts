import { exchangeKey, prizeOf } from '#features/limitTimeConsume/LimitTimeConsumeRules';
import {
  limitRankActivityPointsRef,
  limitRankActivityRankRef,
  limitRankActivityShopRef,
} from '#features/limitTimeConsume/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdItemType, CmdRankType } from '#protocol/net';
import { HOUR } from '../Clock';
import { type Handlers, Refusal } from '../handlers';
import { activity, rowsOf } from '../kit/activities';
import { draw } from '../kit/chance';
import { type Goods, goodsOf, grant, items, itemVO, take } from '../kit/goods';
import { habit } from '../kit/habits';
import { ranks } from '../kit/ranks';
import { sell } from '../kit/sell';
import type { Player } from '../Player';

interface Memory {
  score: number;
  readonly bought: Record<number, number>;
  readonly exchanged: Record<number, number>;
  alreadyReceived: boolean;
}

const NAME = 'spendersRanking';
const contest = activity(
  CmdEnumActivityType.LimitRankActivity,
  (): Memory => ({ score: 0, bought: {}, exchanged: {}, alreadyReceived: false }),
);
const wares = rowsOf(NAME, limitRankActivityShopRef);
const exchanges = rowsOf(NAME, limitRankActivityPointsRef);

const isScore = ({ id }: Goods): boolean => items.get(id)?.type === CmdItemType.limitRankScore;
const scoreIn = (goods: readonly Goods[]): number => goods.filter(isScore).reduce((sum, { count }) => sum + count, 0);

const buy = sell(wares.map(({ refId, price, amount }) => ({ id: refId, item: `1_${refId}_1`, price, amount })));
const exchange = sell(
  exchanges.map(({ reward, cost, count }, id) => ({ id, item: reward, price: cost, amount: count })),
);

const board = ranks(
  CmdRankType.limitRank1,
  (player) => contest.runs(player)[0]?.state.score ?? 0,
  rowsOf(NAME, limitRankActivityRankRef).map((band) => ({
    rank: `${band.maxRank}_${band.minRank}`,
    reward: prizeOf(band),
  })),
);

export const handlers: Handlers = {
  [CmdCode.LimitRankActivityInfo]: contest.always((_, __, { state: { bought, exchanged } }) => ({
    shopInfo: Object.entries(bought).map(([shopRefId, buyCount]) => ({ shopRefId: Number(shopRefId), buyCount })),
    exchangeInfo: Object.entries(exchanged).map(([index, exchangeCount]) => ({
      refId: exchangeKey(exchanges[Number(index)]!),
      exchangeCount,
    })),
  })),
  [CmdCode.LimitRankActivityBuy]: contest.play((player, { shopRefId, count }, { state: { bought } }) => {
    const reward = buy(player, bought, shopRefId, count);
    return { shopInfo: { shopRefId, buyCount: bought[shopRefId] }, reward };
  }),
  [CmdCode.LimitRankActivityUse]: contest.play((player, { shopRefId, count }, { state }) => {
    const ware = wares.find(({ refId }) => refId === shopRefId);
    if (!ware || !(Number.isInteger(count) && count > 0)) throw new Refusal('这盏灯点不了');
    take(player, [{ id: shopRefId, count }]);
    const won = goodsOf(ware.useReward, count);
    state.score += scoreIn(won);
    const kept = won.filter((one) => !isScore(one));
    return { reward: [...won.filter(isScore).map(itemVO), ...grant(player, kept)] };
  }),
  [CmdCode.LimitRankActivityExchange]: contest.always((player, { refId, count }, { state: { exchanged } }) => {
    const index = exchanges.findIndex((row) => exchangeKey(row) === refId);
    const reward = exchange(player, exchanged, index, count);
    return { exchangeInfo: { refId, exchangeCount: exchanged[index] }, reward };
  }),
  [CmdCode.LimitRankActivityRankInfo]: contest.always((player, _, { state: { alreadyReceived } }) => ({
    rank: board.list(player),
    myRank: { ...board.own(player), extInfo: JSON.stringify({ alreadyReceived }) },
  })),
  [CmdCode.LimitRankActivityReward]: contest.award((player, _, { state }) => {
    const prize = board.reward(player);
    if (state.alreadyReceived || prize.length === 0) throw new Refusal('没有可以领取的名次奖励');
    state.alreadyReceived = true;
    return { reward: grant(player, prize) };
  }),
};

/** The richer somebody is, the more lamps she lights, and the brighter ones. */
function light(neighbour: Player, random: () => number): void {
  const [run] = contest.runs(neighbour);
  if (!run || neighbour.world.clock.now() >= run.endTime) return;
  const { level } = neighbour.record;
  const affordable = wares.slice(0, 1 + Math.ceil(level / 12));
  const [ware] = draw(
    affordable.map((one, index) => ({ ...one, weight: 1 / (index + 1) })),
    1,
    { random },
  );
  run.state.score += scoreIn(goodsOf(ware?.useReward ?? ''));
}

habit('lamps', 4 * HOUR, (neighbour, _, random) => light(neighbour, random));
