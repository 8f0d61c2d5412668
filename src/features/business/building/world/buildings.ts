import { playerIdentityRef, playerLevelRef } from '#data/ref/tables/tables';
import { catIncomeIn, catInfo } from '#features/business/luckyCat/world/cats';
import { godBonusOf } from '#features/business/temple/world/temple';
import { eGuildSkill } from '#features/guilds/guild/GuildRules';
import { paidOfflineMinutes } from '#features/town/offline/OffLineRules';
import { suitIncomeBonus } from '#features/wardrobe/dress/world/suits';
import { eUP_AND_DOWN } from '#framework/enums/buildings';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdIndustryVO, type CmdOtherIndustryVO, type CmdPositionVO, CmdRankType } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { flowerIncomeBonus, flowerInfo } from '#world/kit/flowers';
import {
  deduct,
  type Goods,
  grant,
  MONEY,
  ownedCount,
  RENOWN,
  refund,
  resolveGoods,
  shortfallHandlers,
} from '#world/kit/goods';
import { guildSkillEffect } from '#world/kit/guilds';
import { dailyGrowthOf, rankingMeasures } from '#world/kit/measures';
import { monthCardIncomeBonus } from '#world/kit/monthCards';
import { assignSeat, SEATS_PER_SHOP, seatsOf, shopPartnerBonus, talentOf, talentsOf } from '#world/kit/partners';
import { defineRankingBoard } from '#world/kit/ranks';
import { exhaustedActions, pastActionCounts, recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { hiringCost, POSITION_LEVELS, shopIncome, shopUnlockLevel, workerPrices } from '../BuildingRules';
import { buildingRef, dollarRewardRef, industryLevelRef, workerPriceRef } from '../tables';
import { furnishShop, furnitureIncome, furnitureInfo } from './furniture';

/**
 * Milliseconds of income that the server pays in advance if the player's money isn't enough for a purchase. The client
 * adds five seconds of income at a time, so the player may see money that the server hasn't paid yet.
 */
const AHEAD = 10_000;
/**
 * Maximum time for which online players are paid at once. They are usually paid every minute. A longer time means that
 * the machine has slept or its clock was corrected.
 */
const MAX_PAID_TIME = 12 * HOUR;
const RENOWN_A_LEVEL = 10;
const LOCKED = 0;
const FOR_SALE = 1;
const OPEN = 2;

const shops = loadRows(buildingRef);
const levels = loadRows(industryLevelRef);
const targets = loadRows(dollarRewardRef);
const prices = new Map(shops.map(({ refId }) => [refId, workerPrices(loadRows(workerPriceRef), refId)]));
const identities = loadRows(playerIdentityRef);
const playerLevels = loadRows(playerLevelRef);

interface Shop {
  level: number;
  workers: number;
  /** Total price that the player paid for the current workers. Some workers join without payment. */
  wages?: number;
  /** Highest number of workers that a reset of the shop dismissed. Tasks don't count them again when they are rehired. */
  dismissed?: number;
}

interface Street {
  readonly shops: Record<number, Shop>;
  /** Server time in milliseconds up to which the shops' income has been paid. */
  paid: number;
  /** Earned money that hasn't been counted for tasks yet. */
  untold: number;
  /** Fraction of a coin that is left over from the latest payment. Added to the next payment. */
  rest: number;
  target: number;
  earned: number;
  tenCount: number;
}

const street = definePlayerState<Street>(
  'street',
  ({ world }) => ({ shops: {}, paid: world.clock.now(), untold: 0, rest: 0, target: 1, earned: 0, tenCount: 0 }),
  ({ record }) => ({ shops: botShops(record.level) }),
);

/** Creates the shops of a bot, similar to those of a player at the same level. */
function botShops(level: number): Record<number, Shop> {
  const open = shops.filter(({ refId }) => shopUnlockLevel(refId) < level);
  const workers = playerLevels.get(level)!.maxWorkerNum;
  return Object.fromEntries(open.map(({ refId }) => [refId, { level: level - shopUnlockLevel(refId), workers }]));
}

function incomeOf(player: Player, refId: number, { level, workers }: Shop): number {
  const { ratio, partners } = shopPartnerBonus(player, refId);
  const gods = godBonusOf(player);
  return shopIncome(levels.get(level), workers, {
    extra: furnitureIncome(player, refId) + catIncomeIn(player, refId) + gods.money,
    ratio:
      (identities.get(player.record.identityRefId)?.effect ?? 0) +
      ratio +
      suitIncomeBonus(player, refId) +
      gods.ratio +
      monthCardIncomeBonus(player),
    partners,
    flowers: flowerIncomeBonus(player, refId),
  });
}

defineRankingBoard(CmdRankType.makeMoney, (player) => totalIncome(player));

export const openShopIds = (player: Player): number[] => Object.keys(street(player).shops).map(Number);

/** Money per minute from all shops. */
export const totalIncome = (player: Player): number =>
  Object.entries(street(player).shops).reduce((sum, [id, shop]) => sum + incomeOf(player, Number(id), shop), 0);

rankingMeasures
  .set('income', { now: totalIncome, daily: (player) => totalIncome(player) * dailyGrowthOf(player) })
  .set('earn', { daily: (player) => (totalIncome(player) * DAY) / MINUTE });

/** Adds up a value of the shop with the id `only`, or of all shops if `only` is 0. */
function sumOf(player: Player, only: number, count: (shop: Shop, id: number) => number): number {
  const own = Object.entries(street(player).shops).filter(([id]) => !only || Number(id) === only);
  return own.reduce((sum, [id, shop]) => sum + count(shop, Number(id)), 0);
}

pastActionCounts
  .set('unlock', (player, only) => sumOf(player, only, () => 1))
  .set('level', (player, only) => sumOf(player, only, ({ level }) => level))
  .set('levelUp', (player, only) => sumOf(player, only, ({ level }) => level - 1))
  .set('hire', (player, only) => sumOf(player, only, ({ workers }) => workers))
  .set('earn', (player) => street(player).earned - street(player).untold)
  .set('target', (player) => street(player).target - 1)
  .set('seat', (player, only) => sumOf(player, only, (_, id) => seatsOf(player, id).filter(Boolean).length));

/** Pays the income up to `now`. Sends no message, since the client computes the income by the same rules. */
function settle(player: Player, now = player.world.clock.now()): void {
  const own = street(player);
  // After the clock was set back, the last payment is in the future.
  const paid = own.paid > player.world.clock.present + AHEAD ? now : own.paid;
  const until = Math.max(paid, now);
  const income = own.rest + (totalIncome(player) * Math.min(until - paid, MAX_PAID_TIME)) / MINUTE;
  const whole = Math.floor(income);
  own.paid = until;
  own.rest = income - whole;
  earn(player, whole);
}

function earn(player: Player, money: number): void {
  credit(player, money);
  player.record.items[MONEY] = ownedCount(player, MONEY) + money;
}

function credit(player: Player, money: number): void {
  const own = street(player);
  own.untold += money;
  own.earned += money;
}

/** Counts a money reward as shop income, for example in tasks. The caller has to grant the returned money. */
export function countAsEarned(player: Player, money: number): Goods {
  credit(player, money);
  tellEarnings(player);
  return { id: MONEY, count: money };
}

/** Returns a reward of `minutes` of shop income, which the caller must grant. Tasks count it as earned money. */
export const countIncomeAsEarned = (player: Player, minutes: number): Goods =>
  countAsEarned(player, totalIncome(player) * minutes);

/** Pays the offline income: the same amount that the client shows after the login. */
function settleAbsence(player: Player): void {
  const { record, world } = player;
  const own = street(player);
  const now = world.clock.now();
  // The first login of a new player.
  if (record.offlineTime === 0 && now - own.paid < MINUTE) return;
  settle(player, record.offlineTime);
  // After a server crash, `offlineTime` is older than the latest payment, or 0. Count the offline time from that payment.
  record.offlineTime = own.paid;
  const minutes = paidOfflineMinutes(now - own.paid, identities.get(record.identityRefId)?.lastOfflineTime ?? 0);
  earn(player, totalIncome(player) * minutes);
  const counted = own.paid + minutes * MINUTE;
  // Pay a remainder of less than a minute later. Drop a longer one: it exceeds the maximum paid offline time.
  own.paid = now - counted < MINUTE ? counted : now;
}

function tellEarnings(player: Player): void {
  const own = street(player);
  if (own.untold > 0) recordAction(player, 'earn', own.untold);
  own.untold = 0;
}

function industry(player: Player, refId: number): MessageBody<CmdIndustryVO> {
  const own = street(player).shops;
  const shop = own[refId];
  const before = own[refId - 1]?.level ?? 0;
  const state = shop ? OPEN : before >= shopUnlockLevel(refId) ? FOR_SALE : LOCKED;
  const talentInfo = positions(player, refId);
  return {
    baseInfo: { refId, level: shop?.level ?? 0 },
    workerNum: shop?.workers ?? 0,
    workerCost: 0,
    state,
    talentInfo,
  };
}

/** Returns the shops as other players see them. First places free furniture in unlocked slots that are empty. */
export const publicShops = (player: Player): MessageBody<CmdOtherIndustryVO>[] =>
  shops.map(({ refId }) => {
    const own = street(player).shops[refId];
    if (own) furnishShop(player, refId, own.level);
    return {
      baseInfo: { refId, level: own?.level ?? 0 },
      state: own ? OPEN : LOCKED,
      workerNum: own?.workers ?? 0,
      makeMoneySpeed: own ? incomeOf(player, refId, own) : 0,
      talentInfo: positions(player, refId).map((position) => {
        const { order, skillInfos } = talentOf(player, position.refId!)!;
        return { ...position, order, skillInfos };
      }),
    };
  });

/** Occupied partner positions of a shop. */
const positions = (player: Player, shop: number): MessageBody<CmdPositionVO>[] =>
  seatsOf(player, shop).flatMap((refId, index) => (refId ? { index, refId } : []));

function openShop(player: Player, refId: number): Shop {
  const shop = street(player).shops[refId];
  if (!shop) throw new Refusal('这间铺子还没有开张');
  return shop;
}

const roomIn = ({ record }: Player, { workers }: Shop): number =>
  Math.max(0, (playerLevels.get(record.level)?.maxWorkerNum ?? 0) - workers);

/** Whether all shops have the maximum number of workers for the player's level. False without shops. */
export function areShopsFull(player: Player): boolean {
  const own = Object.values(street(player).shops);
  return own.length > 0 && own.every((shop) => roomIn(player, shop) === 0);
}

const areShopsAtMaxLevel = (player: Player): boolean =>
  shops.every(({ refId }) => !levels.get((street(player).shops[refId]?.level ?? 0) + 1));

/** Whether no partner can be assigned to a shop: all partners work in shops, or no unlocked position is empty. */
const isSeated = (player: Player): boolean =>
  talentsOf(player).every(({ buildingRefId }) => buildingRefId) ||
  Object.entries(street(player).shops).every(([id, { level }]) =>
    seatsOf(player, Number(id)).every((partner, place) => partner > 0 || level < POSITION_LEVELS[place]!),
  );

exhaustedActions
  .set('hire', (player) => {
    const isGrown = !playerLevels.get(player.record.level + 1) && openShopIds(player).length === shops.length;
    return isGrown && areShopsFull(player);
  })
  .set('levelUp', areShopsAtMaxLevel)
  .set('seat', isSeated);

/** Adds workers without payment to the first shops with room. Refuses if the shops don't have room for all of them. */
export function addFreeWorkers(player: Player, count: number): void {
  const shops = Object.entries(street(player).shops);
  if (shops.reduce((room, [, shop]) => room + roomIn(player, shop), 0) < count) {
    throw new Refusal('铺子里站不下这么多伙计');
  }
  let left = count;
  for (const [id, shop] of shops) {
    const come = Math.min(left, roomIn(player, shop));
    if (come === 0) continue;
    left -= come;
    shop.workers += come;
    recordAction(player, 'hire', come, Number(id));
    player.tell(CmdCode.IndustryRecruitmentBc, { buildingRefId: Number(id), workerNum: shop.workers });
  }
}

shortfallHandlers.set(MONEY, (player) => {
  if (player.isOnline) settle(player, player.world.clock.now() + AHEAD);
});

const dollarInfo = (player: Player) => {
  const { target, earned } = street(player);
  return { refId: targets.get(target) ? target : 0, progress: earned };
};
const isTargetReached = (player: Player): boolean => {
  const { target, earned } = street(player);
  return earned >= (targets.get(target)?.need ?? Number.POSITIVE_INFINITY);
};

export const requestHandlers: Handlers = {
  [CmdCode.BuildingInfoList]: (player) => {
    for (const [id, { level }] of Object.entries(street(player).shops)) furnishShop(player, Number(id), level);
    return {
      industry: shops.map(({ refId }) => industry(player, refId)),
      furniture: furnitureInfo(player),
      flower: flowerInfo(player),
      catInfo: catInfo(player),
    };
  },
  [CmdCode.UnlockIndustry]: (player, { buildingRefId: refId }) => {
    const row = shops.get(refId);
    if (!row || industry(player, refId).state !== FOR_SALE) throw new Refusal('这间铺子现在不能买');
    deduct(player, resolveGoods(row.cost));
    street(player).shops[refId] = { level: 1, workers: 0 };
    furnishShop(player, refId, 1);
    recordAction(player, 'unlock', 1, refId);
    recordAction(player, 'level', 1, refId);
    return { industry: industry(player, refId) };
  },
  [CmdCode.IndustryRecruitment]: (player, { buildingRefId, count }) => {
    const shop = openShop(player, buildingRefId);
    if (!(count > 0) || count > roomIn(player, shop)) throw new Refusal('铺子里站不下这么多伙计');
    const wages = prices.get(buildingRefId)!.slice(shop.workers, shop.workers + count);
    if (wages.length < count) throw new Refusal('再也招不到伙计了');
    const cost = hiringCost(wages, 0, count, guildSkillEffect(player, eGuildSkill.hiring, buildingRefId));
    deduct(player, [{ id: MONEY, count: cost }]);
    const known = Math.max(shop.workers, shop.dismissed ?? 0);
    shop.workers += count;
    shop.wages = (shop.wages ?? 0) + cost;
    if (shop.workers > known) recordAction(player, 'hire', shop.workers - known, buildingRefId);
    return { buildingRefId, workerNum: shop.workers, workerCost: 0 };
  },
  // Dismisses the workers and refunds what the player paid for them. The shop keeps its level.
  [CmdCode.ResetIndustry]: (player, { buildingRefId: refId }) => {
    const shop = openShop(player, refId);
    if (shop.workers === 0) throw new Refusal('这间铺子还没有伙计');
    const reward = shop.wages ? refund(player, [{ id: MONEY, count: shop.wages }]) : [];
    shop.dismissed = Math.max(shop.workers, shop.dismissed ?? 0);
    shop.workers = 0;
    shop.wages = 0;
    return { industry: industry(player, refId), reward };
  },
  [CmdCode.BuildingLevelUp]: (player, { buildingRefId: refId }) => {
    const shop = openShop(player, refId);
    const cost = levels.get(shop.level)?.cost;
    if (!cost || !levels.get(shop.level + 1)) throw new Refusal('已经是最高等级了');
    deduct(player, resolveGoods(cost));
    shop.level++;
    furnishShop(player, refId, shop.level);
    recordAction(player, 'levelUp', 1, refId);
    recordAction(player, 'level', 1, refId);
    if (shop.level === shopUnlockLevel(refId + 1) && shops.get(refId + 1)) {
      player.tell(CmdCode.IndustryInfoCanUnlockBc, { buildingRefId: refId + 1 });
    }
    return { info: { refId, level: shop.level }, reward: grant(player, [{ id: RENOWN, count: RENOWN_A_LEVEL }]) };
  },
  [CmdCode.IndustryTalentOpera]: (player, { buildingRefId: refId, talentInfo, type }) => {
    const { level } = openShop(player, refId);
    const { index = -1, refId: partner = 0 } = talentInfo ?? {};
    if (!talentOf(player, partner)) throw new Refusal('还没有这位伙伴');
    if (type === eUP_AND_DOWN.down) assignSeat(player, partner);
    else {
      const isPlace = Number.isInteger(index) && index >= 0 && index < SEATS_PER_SHOP;
      if (!isPlace || level < POSITION_LEVELS[index]!) throw new Refusal('这个席位还没有开放');
      assignSeat(player, partner, refId, index);
      recordAction(player, 'seat', 1, refId);
    }
    return { buildingRefId: refId, talentInfo: positions(player, refId) };
  },
  [CmdCode.WorkerTenCount]: (player, { tenCount }) => {
    street(player).tenCount = tenCount;
    return { tenCount };
  },
  [CmdCode.DollarRewardInfo]: dollarInfo,
  [CmdCode.DollarRewardTake]: (player) => {
    const own = street(player);
    const row = targets.get(own.target);
    if (!row || own.earned < row.need) throw new Refusal('目标还没有达成');
    own.target++;
    const reward = grant(player, resolveGoods(row.reward));
    recordAction(player, 'target');
    return { ...dollarInfo(player), reward };
  },
};

export function start(world: World): void {
  world.events.on('entered', (player) => {
    settleAbsence(player);
    tellEarnings(player);
  });
  world.events.on('spent', (player, id, count) => {
    if (id === MONEY) recordAction(player, 'spend', count);
  });
  world.events.on('asked', (player) => {
    const wasReached = isTargetReached(player);
    settle(player);
    if (!wasReached && isTargetReached(player)) player.tell(CmdCode.DollarRewardInfoBc, dollarInfo(player));
  });
  world.events.on('card', (player, card) => {
    // Compute the income only on access: the computation is slow, and few readers of a profile need the result.
    Object.defineProperty(card, 'makeMoneySpeed', { get: () => totalIncome(player), enumerable: true });
  });
  world.events.on('profile', (player, record) => {
    record.makeMoneySpeed = totalIncome(player);
    record.buildingTenCount = street(player).tenCount;
  });
  world.clock.each('slow', () => {
    for (const player of world.online()) {
      settle(player);
      tellEarnings(player);
      grant(player, [{ id: MONEY, count: 0 }]);
      player.tell(CmdCode.DollarRewardInfoBc, dollarInfo(player));
      const int64Value = totalIncome(player);
      player.tell(CmdCode.PlayerBc, { attr: [{ key: 'makeMoneySpeed', type: 'int64', int64Value }] });
    }
  });
}
