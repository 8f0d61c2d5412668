import { CmdCode } from '#protocol/codes';
import { DAY, MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { outfitOf } from '#world/kit/clothes';
import { countList } from '#world/kit/counts';
import { deduct, type Goods, grant, itemVO, mergeGoods, ownedCount, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { requirePlayer } from '#world/kit/people';
import type { Player } from '#world/Player';
import {
  type CaughtPacketCount,
  countCaughtOfType,
  countCaughtPackets,
  festivalDayStart,
  isRainOpen,
  packetsPerRain,
  RAIN_PACKET_TYPES,
} from '../SpringRules';
import {
  springFestivalConfigRef,
  springFestivalRedPackRainRef,
  springFestivalRedPackRef,
  springFestivalScrollsRef,
} from '../tables';
import {
  RED_PACKETS_INDEX,
  requireOpenPart,
  SCROLLS_INDEX,
  type SpringRun,
  springFestival,
  visibleFestivalPart,
} from './springSeason';

const [GOLD, THREAD, BROCADE] = [100005, 200067, 200068];
/** Rain rewards: ingots per new year's packet, and number of partners' packets per thread, a tailoring material. */
const [GOLD_PER_PACKET, PACKETS_PER_THREAD] = [20, 4];
/** Minimum number of packets to catch in a red packet rain for two words (items for the scrolls) instead of one. */
const SECOND_WORD_PACKETS = 15;
/** On average, one in this many red packet rains contains the great prize. */
const GREAT_PRIZE_ODDS = 30;
const GREAT_PRIZE: Goods = { id: BROCADE, count: 10 };
/** Additional time in which the server accepts the result of a red packet rain, for slow connections. */
const LATE_TOLERANCE = MINUTE;

const wordsIn = ({ rows }: SpringRun): Goods[] =>
  rows(springFestivalScrollsRef).flatMap(({ needItem }) => resolveGoods(needItem));

/** Grants rewards, and adds them to the history that the player can view. */
function grantAndRemember(run: SpringRun, kept: { won: Goods[] }, goods: readonly Goods[]) {
  kept.won = mergeGoods([...kept.won, ...goods]);
  return grant(run.player, goods);
}

function claimScrolls(run: SpringRun, refId = 0) {
  requireOpenPart(run, SCROLLS_INDEX);
  const { player, scrolls } = run;
  const rows = run.rows(springFestivalScrollsRef);
  if (refId) {
    const row = rows.find((one) => one.refId === refId);
    if (!row || scrolls.claimed.includes(refId)) throw new Refusal('这副春联已经贴好了');
    deduct(player, resolveGoods(row.needItem));
    scrolls.claimed.push(refId);
    return grant(player, resolveGoods(row.collectReward));
  }
  if (scrolls.isWhole || scrolls.claimed.length < rows.length) throw new Refusal('还差几副春联');
  scrolls.isWhole = true;
  return grant(player, resolveGoods(run.rows(springFestivalConfigRef).at(-1)!.collectAllReward));
}

const scrollsOf = ({ scrolls }: SpringRun) => ({
  scrollsRewardIds: [...scrolls.claimed],
  scrollsBigReward: scrolls.isWhole,
});

function openPacket(run: SpringRun, refId: number) {
  const { now, part } = requireOpenPart(run, RED_PACKETS_INDEX);
  const { clock } = run.player.world;
  const row = run.rows(springFestivalRedPackRef).find((one) => one.refId === refId);
  const isToday = row && clock.dayOf(festivalDayStart(run, part.openDay + row.day)) === clock.dayOf(now);
  if (!isToday || run.packets.taken.includes(refId)) throw new Refusal('这个红包现在不能拆');
  run.packets.taken.push(refId);
  return grantAndRemember(run, run.packets, resolveGoods(row.reward));
}

/**
 * Saves the number of red packets that the player caught, but at most as many as fell. Refuses results outside the
 * rain's period, and a second result for the same rain.
 */
function endRain(run: SpringRun, refId: number, caught: readonly { type?: number; count?: number }[]) {
  const { now, part } = requireOpenPart(run, RED_PACKETS_INDEX);
  const { ranking, rains, rows } = run;
  const config = rows(springFestivalConfigRef).at(-1);
  const rain = rows(springFestivalRedPackRainRef).find((one) => one.refId === refId);
  const began = now - config!.redPackRainTime * SECOND;
  const isTimely = rain && [now, began, began - LATE_TOLERANCE].some((time) => isRainOpen(run, part, rain, time));
  if (!isTimely || rains.results.some((one) => one.refId === refId)) throw new Refusal('这场红包雨已经停了');
  const fallen = packetsPerRain(config!);
  const countInfo = RAIN_PACKET_TYPES.map((type, i) => {
    const count = caught.reduce((sum, one) => sum + (one.type === type ? Math.max(0, one.count ?? 0) : 0), 0);
    return { type, count: Math.min(fallen[i]!, count) };
  });
  const result = { refId, countInfo, isOpenReward: false };
  rains.results.push(result);
  ranking.add(countCaughtPackets(countInfo));
  return result;
}

/** Rewards in the caught red packets, without the great prize. */
function contentsOf(run: SpringRun, caught: readonly CaughtPacketCount[]): Goods[] {
  const partners = countCaughtOfType(caught, RAIN_PACKET_TYPES[0]);
  const newYear = countCaughtOfType(caught, RAIN_PACKET_TYPES[1]);
  const words = draw(wordsIn(run), partners + newYear >= SECOND_WORD_PACKETS ? 2 : 1);
  const goods = [
    ...words,
    { id: THREAD, count: Math.ceil(partners / PACKETS_PER_THREAD) },
    { id: GOLD, count: newYear * GOLD_PER_PACKET },
  ];
  return goods.filter(({ count }) => count > 0);
}

function openBasket(run: SpringRun, refId: number) {
  const { player, rains } = run;
  const result = rains.results.find((one) => one.refId === refId);
  if (!result || !isWaiting(result)) throw new Refusal('这里没有可以拆的红包');
  result.isOpenReward = true;
  const isGreat = Math.random() * GREAT_PRIZE_ODDS < 1;
  if (isGreat) announceGreatPrize(player);
  const goods = [...contentsOf(run, result.countInfo), ...(isGreat ? [GREAT_PRIZE] : [])];
  return { reward: grantAndRemember(run, rains, mergeGoods(goods)), redPackRainInfo: result };
}

const isWaiting = ({ countInfo, isOpenReward }: SpringRun['rains']['results'][number]): boolean =>
  !isOpenReward && countCaughtPackets(countInfo) > 0;

/**
 * Rewards that are mailed when the festival closes: for complete scrolls, and from caught red packets that the player
 * hasn't opened.
 */
springFestival.owes((run) => {
  const { player, rains, scrolls } = run;
  const rows = run.rows(springFestivalScrollsRef);
  const hasWords = ({ needItem }: (typeof rows)[number]): boolean =>
    resolveGoods(needItem).every(({ id, count }) => ownedCount(player, id) >= count);
  const ready = rows.filter((row) => !scrolls.claimed.includes(row.refId) && hasWords(row));
  const isWhole = !scrolls.isWhole && scrolls.claimed.length + ready.length === rows.length;
  return [
    ...ready.flatMap(({ collectReward }) => resolveGoods(collectReward)),
    ...(isWhole ? resolveGoods(run.rows(springFestivalConfigRef).at(-1)!.collectAllReward) : []),
    ...rains.results.filter(isWaiting).flatMap(({ countInfo }) => contentsOf(run, countInfo)),
  ];
});

/** Announces the winner of the great prize to all players on the winner's server who take part in the festival. */
function announceGreatPrize(winner: Player): void {
  const { nickname: playerName, serverId } = winner.record;
  const favorite = { look: { clothingRefId: [...outfitOf(winner)] } };
  for (const player of winner.world.online())
    if (player.record.serverId === serverId && springFestival.runs(player).length > 0)
      player.tell(CmdCode.SpringFestivalRedPackRainBigRewardBc, { playerName, serverId, favorite });
}

/** Sometimes announces a bot as the winner of the great prize, but only during a red packet rain. */
defineBotHabit('springFortune', 7 * DAY, (neighbour) => {
  const [run] = springFestival.runs(neighbour);
  if (!run?.isOngoing) return;
  const { now, part } = visibleFestivalPart(run, RED_PACKETS_INDEX);
  if (part && run.rows(springFestivalRedPackRainRef).some((rain) => isRainOpen(run, part, rain, now)))
    announceGreatPrize(neighbour);
});

/**
 * Number of red packets that a player caught, by type: packets from partners, and new year's packets. For bots only the
 * total is known, so 60 % of it count as packets from partners.
 */
function caughtByType(person: Player, sum: number) {
  const results = springFestival.runs(person)[0]?.rains.results.flatMap(({ countInfo }) => countInfo) ?? [];
  const ofPartners = person.isNeighbour ? Math.round(sum * 0.6) : countCaughtOfType(results, RAIN_PACKET_TYPES[0]);
  return [
    { type: RAIN_PACKET_TYPES[0], count: ofPartners },
    { type: RAIN_PACKET_TYPES[1], count: sum - ofPartners },
  ];
}

export const requestHandlers: Handlers = {
  [CmdCode.SpringFestivalInfo]: springFestival.always((_, __, run) => ({
    ...scrollsOf(run),
    exchangeInfos: countList(run.exchange.bought, 'count'),
    redPackIds: [...run.packets.taken],
    redPackRainInfos: run.rains.results,
  })),
  [CmdCode.SpringFestivalScrollsReward]: springFestival.always((_, { refId }, run) => {
    const reward = claimScrolls(run, refId);
    return { reward, ...scrollsOf(run) };
  }),
  [CmdCode.SpringFestivalExchange]: springFestival.always((_, { refId }, run) => {
    requireOpenPart(run, SCROLLS_INDEX);
    return { reward: run.exchange.buy(refId), exchangeInfo: { refId, count: run.exchange.countOf(refId) } };
  }),
  [CmdCode.SpringFestivalRedPackReward]: springFestival.play((_, { refId }, run) => {
    const reward = openPacket(run, refId);
    return { reward, redPackIds: [...run.packets.taken] };
  }),
  [CmdCode.SpringFestivalRedPackRainEnd]: springFestival.play((_, { refId, countInfo }, run) => ({
    redPackRainInfo: endRain(run, refId, countInfo),
  })),
  [CmdCode.SpringFestivalRedPackRainOpenReward]: springFestival.always((_, { refId }, run) => openBasket(run, refId)),
  [CmdCode.SpringFestivalRedPackHistory]: springFestival.always((_, __, { packets, rains }) => ({
    redPackReward: packets.won.map(itemVO),
    redPackRainReward: rains.won.map(itemVO),
  })),
  [CmdCode.SpringFestivalRedPackRainRankInfo]: springFestival.always((player, { activityId }, { ranking }) => {
    const { score } = ranking;
    return {
      activityId,
      myRankInfo: { data: ranking.own(), countInfo: caughtByType(player, score) },
      rankInfos: ranking.list().map((data) => ({
        data,
        countInfo: caughtByType(requirePlayer(player.world, data.playerId!), Number(data.playerScore)),
      })),
    };
  }),
};
