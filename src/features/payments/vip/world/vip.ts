import { activityCopyPriceRef } from '#data/ref/tables/tables';
import { PrivilegeType } from '#features/payments/privilege/PrivilegeRules';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  CmdPayType,
  type CmdVipBuyGiftRspMsg,
  type CmdVipBuyModuleChallengeCountRspMsg,
  type CmdVipModuleChallengeCount,
} from '#protocol/net';
import { DAY } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { constantNumber } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, ownedCount, RENOWN, resolveGoods } from '#world/kit/goods';
import { hasPrivilege, privilegesOf } from '#world/kit/privileges';
import { refill } from '#world/kit/refill';
import { resetDaily } from '#world/kit/resetDaily';
import { registerSeller } from '#world/kit/sellers';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { vipLevelRef, vipLimitGiftRef, vipModuleChallengeCountRef } from '../tables';
import { nextPrice } from '../VipRules';

const levels = loadRows(vipLevelRef);
const packs = loadRows(vipLimitGiftRef);
const counts = loadRows(vipModuleChallengeCountRef);
const prices = loadRows(activityCopyPriceRef);

/** Items that are restored over time, with the game feature that must be unlocked to restore or buy each item. */
const ITEM_FEATURES: Readonly<Record<number, number>> = {
  100014: eOpenRefId.investor,
  100022: eOpenRefId.industry,
  100025: eOpenRefId.acquisition,
  100026: eOpenRefId.industry,
  100051: eOpenRefId.guild,
  100052: eOpenRefId.globalTalent,
  100065: eOpenRefId.stall,
  100072: eOpenRefId.FashionCompetition,
  100078: eOpenRefId.guild,
  100080: eOpenRefId.SilkRoad,
  100092: eOpenRefId.BuildingStar,
  100125: eOpenRefId.BuildingStar,
};

interface Count {
  /** Time at which the restoration of the next item began. */
  since: number;
  /** Time at which the next item is restored; 0 if the player has the maximum. */
  next: number;
  day: number;
  bought: number;
}

interface Memory {
  readonly gifts: number[];
  readonly packs: number[];
  readonly counts: Record<number, Count>;
}

const memory = definePlayerState<Memory>('vip', () => ({ gifts: [], packs: [], counts: {} }));

const [INJECTION, DEED, POSTCARD] = [100014, 100026, 100052];
const POST_PRIVILEGES = [2, 3, 4, 5];

/**
 * Conditions that raise the maximum number of an item, by item id: a privilege or an unlocked game feature. `constant`
 * is the key of the increase in the table of constants. The investor privilege counts even after it has expired.
 */
const LIMIT_BONUSES: Readonly<Record<number, readonly [has: (player: Player) => boolean, constant: string]>> = {
  [INJECTION]: [(player) => PrivilegeType.investor in privilegesOf(player), 'INVESTMENT_COUNT_LIMIT_PRIVILEGE_ADD'],
  [DEED]: [(player) => isFeatureOpen(player, eOpenRefId.arena), 'ARENA_CHALLENGE_COUNT_ADD'],
  [POSTCARD]: [
    (player) => POST_PRIVILEGES.some((type) => hasPrivilege(player, type)),
    'GLOBAL_TALENT_COUNT_LIMIT_PRIVILEGE_ADD',
  ],
};

function limitBonus(player: Player, item: number): number {
  const [has, constant] = LIMIT_BONUSES[item] ?? [];
  return has?.(player) ? constantNumber(constant!) : 0;
}

/** Gives the player the items that have been restored since the last call. Returns the new state for the client. */
function restoreItem(player: Player, item: number): MessageBody<CmdVipModuleChallengeCount> {
  const own = memory(player).counts;
  own[item] ??= { since: 0, next: 0, day: 0, bought: 0 };
  const count = resetDaily(own[item], player.world, { bought: 0 });
  const most = counts.get(player.record.vipLevel, item)!.restoreLimit + limitBonus(player, item);
  // Restore one item at a time, at a speed that restores the maximum within a day.
  const before = ownedCount(player, item);
  const now = refill(most, DAY / most)({ count: before, since: count.since }, player.world.clock.now());
  Object.assign(count, { since: now.since, next: now.next });
  if (now.count > before) grant(player, [{ id: item, count: now.count - before }]);
  return { itemRefId: item, dailyBuyCount: count.bought, nextRestoreTime: now.next };
}

const itemsOf = (player: Player): number[] =>
  Object.keys(ITEM_FEATURES)
    .map(Number)
    .filter((item) => isFeatureOpen(player, ITEM_FEATURES[item]!));

/** Gives the player all items restored since the last call. Notifies the client of changed restore times. */
function restoreItems(player: Player): void {
  const known = memory(player).counts;
  for (const item of itemsOf(player)) {
    const before = known[item]?.next ?? 0;
    const countInfo = restoreItem(player, item);
    if (known[item]!.next !== before) player.tell(CmdCode.VipModuleChallengeCountBc, { countInfo });
  }
}

function buyCount(player: Player, item: number, times: number): MessageBody<CmdVipBuyModuleChallengeCountRspMsg> {
  const row = counts.get(player.record.vipLevel, item);
  const count = memory(player).counts[item];
  if (!row || !count || !itemsOf(player).includes(item)) throw new Refusal('还不能购买');
  restoreItem(player, item);
  if (!(times >= 1) || count.bought + times > row.canBuyLimit) throw new Refusal('今天的购买次数用完了');
  const cost = Array.from({ length: times }, (_, i) => nextPrice(prices, row.priceType, count.bought + i)!.cost);
  deduct(
    player,
    cost.flatMap((one) => resolveGoods(one)),
  );
  count.bought += times;
  const reward = grant(player, resolveGoods(row.reward, times));
  return { countInfo: restoreItem(player, item), reward };
}

function buyGift(player: Player, level: number): MessageBody<CmdVipBuyGiftRspMsg> {
  const row = levels.get(level);
  const { gifts } = memory(player);
  if (!row || level > player.record.vipLevel || gifts.includes(level)) throw new Refusal('这份礼包不能领取');
  deduct(player, resolveGoods(row.price));
  gifts.push(level);
  return { vipRefId: level, freeGift: false, reward: grant(player, resolveGoods(row.rewardBuy)) };
}

export const requestHandlers: Handlers = {
  [CmdCode.VipInfo]: (player) => ({
    vipGiftRewards: memory(player).gifts,
    vipChargeGiftRewards: memory(player).packs,
  }),
  [CmdCode.VipBuyGift]: (player, { vipRefId }) => buyGift(player, vipRefId),
  [CmdCode.VipModuleChallengeCountList]: (player) => ({
    countInfos: itemsOf(player).map((item) => restoreItem(player, item)),
  }),
  [CmdCode.VipBuyModuleChallengeCount]: (player, { itemRefId, count }) => buyCount(player, itemRefId, count),
};

registerSeller(CmdPayType.vipChargeGift, {
  find: ({ param }) => packs.get(param),
  check: (player, { param, productId }) =>
    packs.get(param)?.productId === productId &&
    Number(param) <= player.record.vipLevel &&
    !memory(player).packs.includes(Number(param)),
  deliver(player, { param }) {
    const { vipLevel, reward } = packs.get(param)!;
    const own = memory(player).packs;
    if (!own.includes(vipLevel)) own.push(vipLevel);
    player.tell(CmdCode.VipChargeGiftBc, { vipLevel, reward: grant(player, resolveGoods(reward)) });
  },
});

export function start(world: World): void {
  world.clock.each('slow', () => {
    for (const player of world.online()) restoreItems(player);
  });
  // Start restoring a spent item immediately, so that the client can show the countdown.
  world.events.on('spent', (player, item) => {
    if (item in ITEM_FEATURES) restoreItems(player);
  });
  // Restore items when the player logs in, before the client loads the player's bag.
  world.events.on('entered', restoreItems);
  // Renown can raise the player's level, which can unlock game features. Start to restore the items that these features
  // use.
  world.events.on('gained', (player, item) => {
    if (item === RENOWN) restoreItems(player);
  });
}
