import { hiringCost, levelToUnlock, shopIncome, workerPrices } from '#features/building/BuildingRules';
import { buildingRef, dollarRewardRef, industryLevelRef, workerPriceRef } from '#features/building/tables';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdIndustryVO } from '#protocol/net';
import { type Handlers, RESULT, Refusal } from '../handlers';
import { type Goods, goodsOf, grant, itemVO, MONEY, owned, pay } from '../kit/goods';
import { happened } from '../kit/happened';
import { rowsOf } from '../kit/tables';
import type { Player } from '../Player';
import type { World } from '../world';
import { decorationOf, furnitureInfo } from './furniture';

const MINUTE = 60_000;
/** Counters add five seconds of income at once: they run ahead by up to that, or twice that after a loan. */
const AHEAD = 10_000;
const RENOWN = 100004;
const RENOWN_A_LEVEL = 10;
const LOCKED = 0;
const FOR_SALE = 1;
const OPEN = 2;

const shops = new Map(rowsOf(buildingRef).map((row) => [row.refId as number, row]));
const levels = new Map(rowsOf(industryLevelRef).map((row) => [row.refId as number, row]));
const targets = new Map(rowsOf(dollarRewardRef).map((row) => [row.refId as number, row]));
const prices = new Map([...shops.keys()].map((shop) => [shop, workerPrices(rowsOf(workerPriceRef), shop)]));
const identities = new Map(
  rowsOf({ name: 'PlayerIdentityRef', columns: { identityRefId: 0, effect: 0, lastOfflineTime: 0 } }).map((row) => [
    row.identityRefId as number,
    row,
  ]),
);
const playerLevels = new Map(
  rowsOf({ name: 'PlayerLevelRef', columns: { level: 0, maxWorkerNum: 0 } }).map((row) => [row.level as number, row]),
);

interface Shop {
  level: number;
  workers: number;
}

interface Street {
  readonly shops: Record<number, Shop>;
  /** Until when the income is paid. */
  paid: number;
  /** Earned, but not yet told to the tasks. */
  untold: number;
  /** Money below one coin. */
  rest: number;
  target: number;
  earned: number;
  tenCount: number;
}

const street = (player: Player): Street =>
  player.state('street', () => ({
    shops: {},
    paid: player.world.clock.now(),
    untold: 0,
    rest: 0,
    target: 1,
    earned: 0,
    tenCount: 0,
  }));

const incomeOf = (player: Player, refId: number, { level, workers }: Shop): number =>
  shopIncome(levels.get(level), workers, {
    extra: decorationOf(player, refId),
    ratio: identities.get(player.record.identityRefId)?.effect ?? 0,
  });

export const openShops = (player: Player): number[] => Object.keys(street(player).shops).map(Number);

/** Money a minute. */
export const totalIncome = (player: Player): number =>
  Object.entries(street(player).shops).reduce((sum, [id, shop]) => sum + incomeOf(player, Number(id), shop), 0);

/** Pays what was earned until now. The client counts along, so nobody has to be told at once. */
function settle(player: Player, { longest = Number.POSITIVE_INFINITY, ahead = 0 } = {}): void {
  const own = street(player);
  const until = Math.max(own.paid, player.world.clock.now() + ahead);
  const income = own.rest + (totalIncome(player) * Math.min(longest, until - own.paid)) / MINUTE;
  const whole = Math.floor(income);
  own.paid = until;
  own.rest = income - whole;
  own.untold += whole;
  own.earned += whole;
  player.record.items[MONEY] = owned(player, MONEY) + whole;
}

function tellEarnings(player: Player): void {
  const own = street(player);
  if (own.untold > 0) happened(player, 'earn', own.untold);
  own.untold = 0;
}

function industry(player: Player, refId: number): Body<CmdIndustryVO> {
  const own = street(player).shops;
  const shop = own[refId];
  const before = own[refId - 1]?.level ?? 0;
  const state = shop ? OPEN : before >= levelToUnlock(refId) ? FOR_SALE : LOCKED;
  return { baseInfo: { refId, level: shop?.level ?? 0 }, workerNum: shop?.workers ?? 0, workerCost: 0, state };
}

function openShop(player: Player, refId: number): Shop {
  const shop = street(player).shops[refId];
  if (!shop) throw new Refusal('这间铺子还没有开张');
  return shop;
}

/** Workers who come by themselves, to the first shops with room for them; all of them or nobody. */
export function welcomeWorkers(player: Player, count: number): void {
  const most = playerLevels.get(player.record.level)?.maxWorkerNum ?? 0;
  const roomIn = ({ workers }: Shop): number => Math.max(0, most - workers);
  const shops = Object.entries(street(player).shops);
  if (shops.reduce((room, [, shop]) => room + roomIn(shop), 0) < count) throw new Refusal('铺子里站不下这么多伙计');
  let left = count;
  for (const [id, shop] of shops) {
    const come = Math.min(left, roomIn(shop));
    if (come === 0) continue;
    left -= come;
    shop.workers += come;
    happened(player, 'hire', come, Number(id));
    player.tell(CmdCode.IndustryRecruitmentBc, { buildingRefId: Number(id), workerNum: shop.workers });
  }
}

/** Lends a few seconds of income: nobody is refused what her own counter says she can pay. */
function payFor(player: Player, cost: readonly Goods[]): void {
  if (!pay(player, cost)) {
    settle(player, { ahead: AHEAD });
    if (!pay(player, cost)) throw new Refusal('材料不够', RESULT.notEnough);
  }
  happened(
    player,
    'spend',
    cost.reduce((sum, { id, count }) => sum + (id === MONEY ? count : 0), 0),
  );
}

const dollarInfo = (player: Player) => {
  const { target, earned } = street(player);
  return { refId: targets.has(target) ? target : 0, progress: earned };
};
const isTargetReached = (player: Player): boolean => {
  const { target, earned } = street(player);
  return earned >= (targets.get(target)?.need ?? Number.POSITIVE_INFINITY);
};

export const handlers: Handlers = {
  [CmdCode.BuildingInfoList]: (player) => ({
    industry: [...shops.keys()].map((refId) => industry(player, refId)),
    furniture: furnitureInfo(player),
    flower: {},
  }),
  [CmdCode.UnlockIndustry]: (player, { buildingRefId: refId }) => {
    if (industry(player, refId).state !== FOR_SALE || !shops.has(refId)) throw new Refusal('这间铺子现在不能买');
    payFor(player, goodsOf(shops.get(refId)!.cost));
    street(player).shops[refId] = { level: 1, workers: 0 };
    happened(player, 'unlock', 1, refId);
    happened(player, 'level', 1, refId);
    return { industry: industry(player, refId) };
  },
  [CmdCode.IndustryRecruitment]: (player, { buildingRefId, count }) => {
    const shop = openShop(player, buildingRefId);
    const room = (playerLevels.get(player.record.level)?.maxWorkerNum ?? 0) - shop.workers;
    if (!(count > 0) || count > room) throw new Refusal('铺子里站不下这么多伙计');
    const wages = prices.get(buildingRefId)!.slice(shop.workers, shop.workers + count);
    if (wages.length < count) throw new Refusal('再也招不到伙计了');
    payFor(player, [{ id: MONEY, count: hiringCost(wages, 0, count) }]);
    shop.workers += count;
    happened(player, 'hire', count, buildingRefId);
    return { buildingRefId, workerNum: shop.workers, workerCost: 0 };
  },
  [CmdCode.BuildingLevelUp]: (player, { buildingRefId: refId }) => {
    const shop = openShop(player, refId);
    const cost = levels.get(shop.level)?.cost;
    if (!cost || !levels.has(shop.level + 1)) throw new Refusal('已经是最高等级了');
    payFor(player, goodsOf(cost));
    shop.level++;
    happened(player, 'levelUp', 1, refId);
    happened(player, 'level', 1, refId);
    if (shop.level === levelToUnlock(refId + 1) && shops.has(refId + 1)) {
      player.tell(CmdCode.IndustryInfoCanUnlockBc, { buildingRefId: refId + 1 });
    }
    const reward = [{ id: RENOWN, count: RENOWN_A_LEVEL }];
    grant(player, reward);
    return { info: { refId, level: shop.level }, reward: reward.map(itemVO) };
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
    const reward = goodsOf(row.reward);
    grant(player, reward);
    happened(player, 'target');
    return { ...dollarInfo(player), reward: reward.map(itemVO) };
  },
};

export function start(world: World): void {
  world.events.on('entered', (player) => {
    const { lastOfflineTime = 0 } = identities.get(player.record.identityRefId) ?? {};
    settle(player, { longest: lastOfflineTime * 1000 });
    tellEarnings(player);
  });
  world.events.on('asked', (player) => {
    const wasReached = isTargetReached(player);
    settle(player);
    if (!wasReached && isTargetReached(player)) player.tell(CmdCode.DollarRewardInfoBc, dollarInfo(player));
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
    }
  });
}
