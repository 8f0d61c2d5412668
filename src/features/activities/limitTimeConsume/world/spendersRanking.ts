import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdItemType, CmdRankType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { packs } from '#world/kit/activity/packs';
import { ranking } from '#world/kit/activity/ranking';
import { deduct, type Goods, grant, items, itemVO, resolveGoods } from '#world/kit/goods';
import { exchangeKey, toRewardBand } from '../LimitTimeConsumeRules';
import { limitRankActivityPointsRef, limitRankActivityRankRef, limitRankActivityShopRef } from '../tables';
import { redeemUnusedLamps } from './unlit';

const isScore = ({ id }: Goods): boolean => items.get(id)?.type === CmdItemType.limitRankScore;
const scoreIn = (goods: readonly Goods[]): number => goods.filter(isScore).reduce((sum, { count }) => sum + count, 0);

/** Contest score that a very active player gains per day. The scores of bots are calculated from this value. */
const BOT_SCORE_PER_DAY = 500;

const contest = activity(CmdEnumActivityType.LimitRankActivity, {
  lamps: packs({
    rows: (rows) =>
      rows(limitRankActivityShopRef).map((row) => ({ ...row, reward: `1_${row.refId}_1`, most: row.amount })),
  }),
  exchange: packs({
    rows: (rows) =>
      rows(limitRankActivityPointsRef).map((row, refId) => ({ ...row, refId, price: row.cost, most: row.count })),
  }),
  ranking: ranking({
    type: CmdRankType.limitRank1,
    pace: BOT_SCORE_PER_DAY,
    extra: ({ isPaid: alreadyReceived }) => ({ alreadyReceived }),
    bands: (rows) => rows(limitRankActivityRankRef).map(toRewardBand),
  }),
});

contest.owes(({ lamps, player }) => redeemUnusedLamps(player, lamps.rows).filter((one) => !isScore(one)));

export const requestHandlers: Handlers = {
  [CmdCode.LimitRankActivityInfo]: contest.always((_, __, { lamps, exchange }) => ({
    shopInfo: Object.entries(lamps.bought).map(([shopRefId, buyCount]) => ({ shopRefId: Number(shopRefId), buyCount })),
    exchangeInfo: exchange.rows.map((row) => ({
      refId: exchangeKey(row),
      exchangeCount: exchange.countOf(row.refId),
    })),
  })),
  [CmdCode.LimitRankActivityBuy]: contest.play((_, { shopRefId, count }, { lamps }) => ({
    reward: lamps.buy(shopRefId, count),
    shopInfo: { shopRefId, buyCount: lamps.countOf(shopRefId) },
  })),
  [CmdCode.LimitRankActivityUse]: contest.play((player, { shopRefId, count }, { lamps, ranking: board }) => {
    const lamp = lamps.rows.find(({ refId }) => refId === shopRefId);
    if (!lamp || !(Number.isInteger(count) && count > 0)) throw new Refusal('这盏灯点不了');
    deduct(player, [{ id: shopRefId, count }]);
    const won = resolveGoods(lamp.useReward, count);
    board.add(scoreIn(won));
    const kept = won.filter((one) => !isScore(one));
    return { reward: [...won.filter(isScore).map(itemVO), ...grant(player, kept)] };
  }),
  [CmdCode.LimitRankActivityExchange]: contest.always((_, { refId, count }, { exchange }) => {
    const row = exchange.rows.find((one) => exchangeKey(one) === refId);
    const reward = exchange.buy(row?.refId ?? -1, count);
    return { reward, exchangeInfo: { refId, exchangeCount: exchange.countOf(row!.refId) } };
  }),
  [CmdCode.LimitRankActivityRankInfo]: contest.always((_, __, { ranking: board }) => ({
    rank: board.list(),
    myRank: board.own(),
  })),
  [CmdCode.LimitRankActivityReward]: contest.award((_, __, own) => ({ reward: own.ranking.claim() })),
};
