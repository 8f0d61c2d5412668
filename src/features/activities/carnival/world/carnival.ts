import { normalizeDayTask } from '#features/activities/activity/RowRules';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { goals } from '#world/kit/activity/goals';
import { ownedPackCounts, packs } from '#world/kit/activity/packs';
import { roundTask, tasks } from '#world/kit/activity/tasks';
import { countList } from '#world/kit/counts';
import { normalizeCarnivalCharge, normalizeCarnivalExchange, normalizeCarnivalPack } from '../CarnivalRules';
import { sevenHappyExchangeRef, sevenHappyRef, sevenHappyShopRef, sevenHappyTaskRef } from '../tables';

const carnival = activity(
  CmdEnumActivityType.SevenHappy,
  {
    tasks: tasks({
      rows: (rows) => rows(sevenHappyTaskRef).map(normalizeDayTask).map(roundTask),
      tell: ({ player }, taskInfos) => player.tell(CmdCode.SevenHappyTaskUpdateBc, { taskInfos }),
    }),
    /** Rewards for the amount that the player pays on each day of the carnival. */
    charges: goals({
      rows: (rows) => rows(sevenHappyRef).map(normalizeCarnivalCharge),
      counts: (what, price) => (what === 'charge' ? price : 0),
      tell: ({ round: { player, day: days }, counts }) =>
        player.tell(CmdCode.SevenHappyChargeUpdateBc, {
          accumulativeChargeInfo: { days, accumulativeCharge: counts[days] },
        }),
    }),
    goods: packs({
      rows: (rows) => rows(sevenHappyShopRef).map(normalizeCarnivalPack),
      isOpen: ({ vipLevel }, { round }) => round.player.record.vipLevel >= vipLevel,
    }),
    exchange: packs({
      rows: (rows) => rows(sevenHappyExchangeRef).map(normalizeCarnivalExchange),
      had: ownedPackCounts,
    }),
  },
  { badge: CmdRedPointType.SevenHappyRed },
);

export const requestHandlers: Handlers = {
  [CmdCode.SevenHappyInfo]: carnival.always((_, __, { charges, exchange, goods, tasks: own }) => ({
    accumulativeChargeInfos: countList(charges.counts, 'accumulativeCharge', 'days'),
    receivedChargeReward: charges.taken,
    exchangeInfos: countList(exchange.bought, 'exchangeCount'),
    shopItemInfos: countList(goods.bought, 'buyCount'),
    taskInfos: own.list(),
  })),
  [CmdCode.SevenHappyTakeChargeReward]: carnival.always((_, { refId }, { charges }) => ({
    reward: charges.claim(refId),
    receivedChargeReward: charges.taken,
  })),
  [CmdCode.SevenHappyTakeTaskReward]: carnival.always((_, { taskRefId }, own) => ({
    reward: own.tasks.claim(taskRefId),
    taskInfos: own.tasks.infoOf(taskRefId),
  })),
  [CmdCode.SevenHappyBuyShopItem]: carnival.play((_, { refId, count }, { goods }) => ({
    reward: goods.buy(refId, count),
    shopItemInfos: { refId, buyCount: goods.countOf(refId) },
  })),
  [CmdCode.SevenHappyExchange]: carnival.always((_, { refId, count }, { exchange }) => ({
    reward: exchange.buy(refId, count),
    exchangeInfos: { refId, exchangeCount: exchange.countOf(refId) },
  })),
};
