import { findRankBand } from '#features/contests/rankContest/ContestRules';
import { sendMail } from '#features/people/email/world/email';
import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdSilkRoadCityInfo, CmdSilkRoadRankTip } from '#protocol/net';
import { DAY, FIRST_MONDAY } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { outfitOf } from '#world/kit/clothes';
import { countList } from '#world/kit/counts';
import { requirePlayer } from '#world/kit/people';
import { computeRanking, ownRankIn, type RankingEntry, rankingVO } from '#world/kit/ranks';
import { botScore } from '#world/kit/rivals';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { goodsOfCity } from '../TradeRules';
import {
  buyPiece,
  caravanOf,
  moveCaravan,
  moveToNextTown,
  profitRecords,
  requireCaravan,
  sellPieces,
  tradeAutomatically,
  weeklyProfit,
} from './caravan/caravan';
import { resolveRoadEvent, roadEventVOs, rollRoadEvent } from './caravan/events';
import { allTradeGoodIds, pricesOf } from './caravan/prices';

const refs = SilkRoadRefMgr.it;

/** Daily trade profit of an active player. The simulated profit of bots is based on it. */
const BOT_DAILY_PROFIT = 4000;
const PAGE_SIZE = 20;
const MAX_LEADERS = 3;
const CLERK = 1;

/** Ranks players and bots by their trade profit in a week. The ranking of a past week doesn't change any more. */
function weeklyRanking(player: Player, week: number): RankingEntry[] {
  const { clock, store } = player.world;
  const begin = clock.startOf(week * 7 + FIRST_MONDAY / DAY);
  // Bots earn nothing before the server's opening, which may be later than the start of the week.
  const startTime = Math.max(begin, store.data.openTime);
  const span = { startTime, endTime: begin + 7 * DAY, activityId: `caravan ${week}` };
  return computeRanking(player, (one) =>
    one.isNeighbour ? botScore(one, BOT_DAILY_PROFIT, span) : weeklyProfit(one, week),
  );
}

function lastWeekLeaders(player: Player): MessageBody<CmdSilkRoadRankTip>[] {
  const { world } = player;
  return weeklyRanking(player, world.clock.weekOf() - 1)
    .slice(0, MAX_LEADERS)
    .map(({ id, score }, i) => {
      const leader = requirePlayer(world, id);
      const clothingRefIds = [...outfitOf(leader)];
      return { rank: i + 1, playerName: leader.record.nickname, score, clothingRefIds };
    });
}

/** Mails the player's ranking rewards for past weeks, unless they have been mailed before. */
function mailRankRewards(player: Player): void {
  const { profits, paid } = profitRecords(player);
  const now = player.world.clock.weekOf();
  for (const week of Object.keys(profits).map(Number)) {
    if (week >= now || paid.includes(week) || profits[week] === 0) continue;
    paid.push(week);
    const { myRank, myScore } = ownRankIn(weeklyRanking(player, week), player);
    const prize = findRankBand(refs.getRankRewardRefs(), myRank);
    const words = `你的商队一周赚了 ${myScore} 枚旅钱，名列第 ${myRank}。街坊们备了一份谢礼，路上用得着。`;
    if (prize) sendMail(player, CLERK, '丝路名次奖励', words, prize.reward);
  }
}

function cityVO(player: Player, city: number): MessageBody<CmdSilkRoadCityInfo> {
  const goods = goodsOfCity(refs.getCityRef(city)!);
  const { bought } = caravanOf(player).today;
  const own = Object.fromEntries(Object.entries(bought).filter(([good]) => goods.includes(Number(good))));
  return {
    cityRefId: city,
    itemRepertory: countList(own, 'buyCount', 'itemId'),
    itemInfo: goods.map((good) => pricesOf(player.world, good)),
  };
}

/** Called when the caravan arrives in a town. Notifies the client if that caused a new event. */
function addArrivalEvent(player: Player): void {
  if (rollRoadEvent(player)) player.tell(CmdCode.SilkRoadEventBc, { events: roadEventVOs(player) });
}

export const requestHandlers: Handlers = {
  [CmdCode.SilkRoadInfo]: (player) => {
    const { items, city, isClosed } = caravanOf(player);
    return {
      items,
      curCity: city,
      event: roadEventVOs(player),
      closeDeal: isClosed,
      lastRankTips: lastWeekLeaders(player),
    };
  },
  [CmdCode.SilkRoadStart]: (player, { cityRefId }) => {
    moveCaravan(player, cityRefId);
    addArrivalEvent(player);
    return { curCity: cityRefId };
  },
  [CmdCode.SilkRoadBuy]: (player, { buyItem }) => {
    if (buyItem?.count !== 1) throw new Refusal('货要一件一件地买');
    const { price } = buyPiece(player, buyItem.itemRefId, buyItem.price);
    const { city, items } = caravanOf(player);
    return { buyCost: price, itemRepertory: cityVO(player, city).itemRepertory, items };
  },
  [CmdCode.SilkRoadSale]: (player, { saleItems }) => {
    const sale = sellPieces(player, saleItems);
    return { ...sale, items: caravanOf(player).items };
  },
  [CmdCode.SilkRoadEvent]: (player) => ({ event: roadEventVOs(player) }),
  [CmdCode.SilkRoadDealEvent]: (player, { eventUniqueId, giveUp, ...choice }) =>
    resolveRoadEvent(player, eventUniqueId, giveUp, choice),
  [CmdCode.SilkRoadCityInfo]: (player, { cityRefId }) => ({
    cityInfo: refs
      .getCityRefs()
      .filter(({ cityId }) => !cityRefId || cityId === cityRefId)
      .map(({ cityId }) => cityVO(player, cityId)),
  }),
  [CmdCode.SilkRoadPriceInfo]: (player, { itemId }) => {
    if (!allTradeGoodIds().includes(itemId)) throw new Refusal('没有哪座城卖这样东西');
    return { priceInfo: pricesOf(player.world, itemId) };
  },
  [CmdCode.SilkRoadProfitRank]: (player, { lastWeek, index, pageSize }) => {
    const places = weeklyRanking(player, player.world.clock.weekOf() - Number(lastWeek));
    const size = pageSize > 0 ? pageSize : PAGE_SIZE;
    const from = Math.max(0, index - 1) * size;
    const { myRank, myScore } = ownRankIn(places, player);
    return {
      rankInfos: rankingVO(player.world, places.slice(from, from + size)),
      myRank: { myRank: myRank || -1, myScore },
      totalSize: places.length,
    };
  },
  [CmdCode.SilkRoadCloseDeal]: (player) => {
    const own = requireCaravan(player);
    own.isClosed = !own.isClosed;
    return { closeDeal: own.isClosed };
  },
  [CmdCode.SilkRoadOneKeyDeal]: (player, { localDeal }) => {
    requireFeatureOpen(player, eOpenRefId.SilkRoadAuto);
    if (!localDeal) {
      moveToNextTown(player);
      addArrivalEvent(player);
    }
    const results = [tradeAutomatically(player)];
    const { city, items } = caravanOf(player);
    return { curCity: city, items, results };
  },
};

export function start(world: World): void {
  const traders = (): Player[] => [...world.online()].filter((one) => isFeatureOpen(one, eOpenRefId.SilkRoad));
  world.events.on('entered', mailRankRewards);
  world.clock.each('week', () => {
    for (const player of traders()) {
      mailRankRewards(player);
      player.tell(CmdCode.SilkRoadLastRankTipsBc, { lastRankTips: lastWeekLeaders(player) });
    }
  });
  // Caravan events end at midnight: send the updated list to the clients.
  world.clock.each('day', () => {
    for (const player of traders()) player.tell(CmdCode.SilkRoadEventBc, { events: roadEventVOs(player) });
  });
}
