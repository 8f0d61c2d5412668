import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRankType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { openSoldItems } from '#world/kit/activity/opened';
import { ownedPackCounts, packs } from '#world/kit/activity/packs';
import { ranking } from '#world/kit/activity/ranking';
import { dailyTask, tasks } from '#world/kit/activity/tasks';
import { countList } from '#world/kit/counts';
import { ownedCount, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';
import {
  ExchangeCategory,
  nextPiece,
  toNormalClothingExchange,
  toNormalClothingPack,
  toNormalClothingRankReward,
  toNormalClothingTask,
  toNormalClothingWare,
} from '../NormalClothingRules';
import {
  normalClothingDirectRef,
  normalClothingExchangeRef,
  normalClothingRankRef,
  normalClothingShopRef,
  normalClothingTaskRef,
} from '../tables';

/** Ranking points that an active player gains in a day. The scores of bots (simulated players) depend on it. */
const PACE = 30;

const event = activity(CmdEnumActivityType.normalClothing, {
  tasks: tasks({
    rows: (rows) => rows(normalClothingTaskRef).map(toNormalClothingTask).map(dailyTask),
    tell: ({ activityId, player }, taskInfo) => player.tell(CmdCode.NormalClothingTaskBc, { activityId, taskInfo }),
  }),
  exchange: packs({
    rows: (rows) => rows(normalClothingExchangeRef).map(toNormalClothingExchange),
    had: ownedPackCounts,
    renews: ({ buyType }) => buyType,
    /** Pieces of the suit are only available in their fixed order. */
    isOpen: (one, { countOf, rows }) =>
      one.place !== ExchangeCategory.piece ||
      nextPiece(
        rows.filter(({ place }) => place === ExchangeCategory.piece),
        countOf,
      ) === one,
  }),
  wares: packs({
    rows: (rows) => rows(normalClothingShopRef).map(toNormalClothingWare),
    renews: ({ buyType }) => buyType,
  }),
  packs: packs({
    rows: (rows) => rows(normalClothingDirectRef).map(toNormalClothingPack),
    renews: ({ buyType }) => buyType,
    payType: CmdPayType.normalClothingType,
    tell: (player, { activityId, refId, count: buyCount, reward }) =>
      player.tell(CmdCode.NormalClothingDirectBuyBc, { activityId, directBuyInfo: { refId, buyCount }, reward }),
  }),
  ranking: ranking({
    type: CmdRankType.normalClothingActivity,
    bands: (rows) => rows(normalClothingRankRef).map(toNormalClothingRankReward),
    pace: PACE,
  }),
});
type Event = RoundOf<typeof event>;

/** Kinds of boxes that the player owns, with the number of each. */
const ownedBoxes = (player: Player, { wares }: Event) =>
  wares.rows
    .filter(({ useReward }) => useReward !== '')
    .map((ware) => ({ ware, count: ownedCount(player, resolveGoods(ware.reward)[0]!.id) }))
    .filter(({ count }) => count > 0);

export const requestHandlers: Handlers = {
  [CmdCode.NormalClothingInfo]: event.always(
    (_, __, { activityId, exchange, packs: gifts, ranking: board, wares }) => ({
      activityId,
      canTakeRankReward: board.calls(),
      shopItem: countList(wares.bought, 'buyCount'),
      exchangeItem: countList(exchange.bought, 'exchangeCount'),
      directBuyInfos: countList(gifts.bought, 'buyCount'),
    }),
  ),
  [CmdCode.NormalClothingTaskInfo]: event.always((_, __, own) => ({ taskInfos: own.tasks.list() })),
  [CmdCode.NormalClothingTakeTaskReward]: event.always((_, { refId }, own) => ({
    reward: own.tasks.claim(refId),
    taskInfo: own.tasks.infoOf(refId),
  })),
  [CmdCode.NormalClothingExchange]: event.always((_, { refId, count }, { activityId, exchange }) => ({
    activityId,
    reward: exchange.buy(refId, count),
    exchangeItem: { refId, exchangeCount: exchange.countOf(refId) },
  })),
  [CmdCode.NormalClothingBuy]: event.play((_, { refId, count }, { activityId, wares }) => ({
    activityId,
    reward: wares.buy(refId, count),
    shopItem: { refId, buyCount: wares.countOf(refId) },
  })),
  [CmdCode.NormalClothingDirectBuy]: event.play((_, { refId, count }, { activityId, packs: gifts }) => ({
    activityId,
    reward: gifts.buy(refId, count),
    directBuyInfo: { refId, buyCount: gifts.countOf(refId) },
  })),
  [CmdCode.NormalClothingUse]: event.always((player, { refId, count, all }, run) => {
    const wanted = ownedBoxes(player, run).filter(({ ware }) => all || ware.refId === refId);
    return { reward: openSoldItems(player, run.ranking, all ? wanted : wanted.map(({ ware }) => ({ ware, count }))) };
  }),
  [CmdCode.NormalClothingTakeRankReward]: event.award((_, __, { activityId, ranking: board }) => ({
    activityId,
    reward: board.claim(),
  })),
};
