import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdPayType, type CmdSystemPrivilegeInfo } from '#protocol/net';
import { DAY, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { type Goods, grant, mergeGoods, resolveGoods } from '#world/kit/goods';
import { hasPrivilege, privilegeRows, privilegesOf } from '#world/kit/privileges';
import { registerSeller } from '#world/kit/sellers';
import type { Player } from '#world/Player';
import { canClaimDailyGift, NEVER_EXPIRES, PERMANENT_DAYS } from '../PrivilegeRules';

function infoOf(player: Player, type: number) {
  const { expireTime, given } = privilegesOf(player)[type]!;
  return {
    type,
    expireTime,
    isDailyReward: given === player.world.clock.dayOf(),
  } satisfies MessageBody<CmdSystemPrivilegeInfo>;
}

const giftOf = (type: number): string => privilegeRows.find((row) => row.type === type)?.dailyReward ?? '';

/**
 * Returns the unclaimed daily gifts of a temporary privilege. They are granted all at once when the privilege becomes
 * permanent, because permanent privileges have no daily gifts.
 */
function giftsLeft(player: Player, type: number): Goods[] {
  const own = privilegesOf(player)[type];
  if (!own || own.expireTime === NEVER_EXPIRES || !hasPrivilege(player, type)) return [];
  const { clock } = player.world;
  const today = clock.dayOf();
  const days = clock.dayOf(own.expireTime * SECOND) - today + (own.given === today ? 0 : 1);
  return resolveGoods(giftOf(type), days);
}

/** Adds days to a privilege. A renewal keeps the remaining time. */
function extendPrivilege(player: Player, type: number, days: number): void {
  const own = privilegesOf(player);
  const now = Math.floor(player.world.clock.now() / SECOND);
  const old = own[type];
  const start = hasPrivilege(player, type) ? old!.expireTime : now;
  const isForEver = days === PERMANENT_DAYS || start === NEVER_EXPIRES;
  own[type] = { given: old?.given ?? 0, expireTime: isForEver ? NEVER_EXPIRES : start + (days * DAY) / SECOND };
}

export const requestHandlers: Handlers = {
  [CmdCode.SystemPrivilegeInfo]: (player) => ({
    infos: Object.keys(privilegesOf(player)).map((type) => infoOf(player, Number(type))),
  }),
  [CmdCode.SystemPrivilegeDailyReward]: (player, { type }) => {
    const { clock } = player.world;
    const own = privilegesOf(player)[type];
    const gift = giftOf(type);
    if (!own || !canClaimDailyGift(infoOf(player, type), gift, clock.now())) throw new Refusal('今天没有礼物可领');
    own.given = clock.dayOf();
    return { info: infoOf(player, type), reward: grant(player, resolveGoods(gift)) };
  },
};

registerSeller(CmdPayType.SystemPrivilege, {
  find: ({ param }) => privilegeRows.get(param),
  check(player, { param, productId }) {
    const row = privilegeRows.get(param);
    const isHersForEver = !!row && privilegesOf(player)[row.type]?.expireTime === NEVER_EXPIRES;
    return row?.productId === productId && isFeatureOpen(player, row.isOpen) && !isHersForEver;
  },
  deliver(player, { param }) {
    const { type, days, reward } = privilegeRows.get(param)!;
    const goods = mergeGoods([...resolveGoods(reward), ...(days === PERMANENT_DAYS ? giftsLeft(player, type) : [])]);
    extendPrivilege(player, type, days);
    player.tell(CmdCode.SystemPrivilegeBuyBc, { info: infoOf(player, type), reward: grant(player, goods) });
  },
});
