import { vipExpToday } from '#features/payments/recharge/world/recharge';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdKfRankType, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { packs } from '#world/kit/activity/packs';
import { ranking } from '#world/kit/activity/ranking';
import { serverPrize } from '#world/kit/activity/serverPrize';
import { deduct, grant, itemVO, ownedCount, resolveGoods } from '#world/kit/goods';
import { serversInArea } from '#world/servers';
import {
  CROSS_SERVER_POINTS,
  CROSS_SERVER_SCORE,
  exchangeKey,
  isFreeForPayer,
  toRewardBand,
} from '../LimitTimeConsumeRules';
import {
  kfLimitRankExchangeRef,
  kfLimitRankRewardRef,
  kfLimitRankServerRewardRef,
  kfLimitRankShopRef,
} from '../tables';
import { redeemUnusedLamps } from './unlit';

/** Contest score that a very active player gains per day. The scores of bots are calculated from this value. */
const BOT_SCORE_PER_DAY = 500;

const contest = activity(
  CmdEnumActivityType.kfLimitRankActivity,
  {
    lamps: packs({
      rows: (rows) =>
        rows(kfLimitRankShopRef).map((row) => ({
          ...row,
          reward: `1_${row.refId}_1`,
          most: row.amount,
          charge: row.vipExp,
        })),
      isOpen: (lamp, { round }) => lamp.price !== '' || isFreeForPayer(lamp, vipExpToday(round.player)),
    }),
    exchange: packs({
      rows: (rows) =>
        rows(kfLimitRankExchangeRef).map((row, refId) => ({
          ...row,
          refId,
          price: `1_${CROSS_SERVER_POINTS}_${row.cost}`,
          most: row.count,
        })),
    }),
    ranking: ranking({
      across: true,
      pace: BOT_SCORE_PER_DAY,
      bands: (rows) => rows(kfLimitRankRewardRef).map(toRewardBand),
    }),
    server: () => ({ isPaid: false }),
  },
  { badge: CmdRedPointType.KfLimitRank },
);
type Contest = RoundOf<typeof contest>;

const prize = serverPrize<Contest>(({ rows }) => rows(kfLimitRankServerRewardRef).map(toRewardBand));
contest.owes((run) => [...prize.owed(run), ...redeemUnusedLamps(run.player, run.lamps.rows)]);

export const requestHandlers: Handlers = {
  [CmdCode.KfLimitRankInfo]: contest.always((player, _, { exchange, lamps, ranking: board, server }) => ({
    rankReward: board.isPaid,
    serverRankReward: server.isPaid,
    points: ownedCount(player, CROSS_SERVER_POINTS),
    shopInfos: Object.entries(lamps.bought).map(([refId, buyCount]) => ({ shopRefId: Number(refId), buyCount })),
    exchangeInfos: exchange.rows.map((row) => ({
      refId: exchangeKey(row),
      exchangeCount: exchange.countOf(row.refId),
    })),
    serverIds: serversInArea(player.record.serverId),
  })),
  [CmdCode.KfLimitScoreRank]: contest.always((player, { type }, { activityId, ranking: board }) => {
    const { serverId } = player.record;
    const standing = {
      serverIds: serversInArea(serverId),
      rankInfos: board.list(),
      myRank: { ...board.own(), serverId },
    };
    return { type, rankInfo: { refId: type, activityId, rankType: CmdKfRankType.kfLimitRank1 + type, ...standing } };
  }),
  [CmdCode.KfLimitRankBuy]: contest.play((_, { shopRefId, count }, { lamps }) => ({
    reward: lamps.buy(shopRefId, count),
    shopInfos: { shopRefId, buyCount: lamps.countOf(shopRefId) },
  })),
  [CmdCode.KfLimitRankUse]: contest.play((player, { refId, count }, { lamps, ranking: board }) => {
    const lamp = lamps.rows.find((one) => one.refId === refId);
    if (!lamp || !(Number.isInteger(count) && count > 0)) throw new Refusal('这盏灯点不了');
    deduct(player, [{ id: refId, count }]);
    board.add(lamp.score * count);
    const reward = grant(player, resolveGoods(lamp.useReward, count));
    return {
      points: ownedCount(player, CROSS_SERVER_POINTS),
      reward: [itemVO({ id: CROSS_SERVER_SCORE, count: lamp.score * count }), ...reward],
    };
  }),
  [CmdCode.KfLimitRankExchange]: contest.always((player, { refId, count }, { exchange }) => {
    const row = exchange.rows.find((one) => exchangeKey(one) === refId);
    const reward = exchange.buy(row?.refId ?? -1, count);
    const exchangeInfos = { refId, exchangeCount: exchange.countOf(row!.refId) };
    return { reward, exchangeInfos, points: ownedCount(player, CROSS_SERVER_POINTS) };
  }),
  [CmdCode.KfLimitRankReward]: contest.award((_, { serverReward, type }, run) => ({
    type,
    serverReward,
    reward: serverReward ? prize.claim(run) : run.ranking.claim(),
  })),
};
