import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdNewHandGiftInfo, CmdPayType } from '#protocol/net';
import { SECOND } from '#world/Clock';
import type { Handlers } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { registerSeller } from '#world/kit/sellers';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { newHandGiftRef } from '../tables';

/** Player level at which the pack for new players goes on sale. */
const GIFT_LEVEL = 6;

const gift = loadRows(newHandGiftRef)[0]!;

const memory = definePlayerState('newHandGift', () => ({ startTime: 0, isBuy: false }));

const infoOf = (player: Player): MessageBody<CmdNewHandGiftInfo> => ({ refId: gift.refId, ...memory(player) });

/** Puts the pack for new players on sale from `GIFT_LEVEL` on. Returns true if the sale has just started. */
function openNewHandGift(player: Player): boolean {
  const own = memory(player);
  if (own.startTime > 0 || player.record.level < GIFT_LEVEL) return false;
  own.startTime = player.world.clock.now();
  return true;
}

export const requestHandlers: Handlers = {
  [CmdCode.NewHandGiftInfo]: (player) => ({ infos: memory(player).startTime > 0 ? [infoOf(player)] : [] }),
};

registerSeller(CmdPayType.newHandGiftType, {
  check(player, { param, productId }) {
    const { startTime, isBuy } = memory(player);
    const isOver = player.world.clock.now() >= startTime + gift.time * SECOND;
    return param === `${gift.refId}` && productId === gift.productId && !isBuy && !isOver;
  },
  deliver(player) {
    memory(player).isBuy = true;
    const reward = grant(player, resolveGoods(gift.reward));
    player.tell(CmdCode.NewHandGiftBuyBc, { info: infoOf(player), reward });
  },
});

export function start(world: World): void {
  // Don't notify the client if the sale starts at login: the client requests the pack then anyway.
  world.events.on('entered', openNewHandGift);
  world.events.on('rose', (player) => {
    if (openNewHandGift(player)) player.tell(CmdCode.NewHandGiftActiveBc, { infos: [infoOf(player)] });
  });
}
