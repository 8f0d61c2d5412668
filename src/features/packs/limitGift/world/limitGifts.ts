import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { registerSeller } from '#world/kit/sellers';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { findTriggeredGifts, GiftTrigger } from '../LimitGiftRules';
import { limitGiftRef } from '../tables';

const OPEN_TIME = 2 * HOUR;

const rows = loadRows(limitGiftRef);

interface Memory {
  /** End time of each offered pack that the player hasn't bought, by pack id. */
  readonly ends: Record<number, number>;
  /** Day on which each pack was last put on offer, by pack id. */
  readonly days: Record<number, number>;
}

const memory = definePlayerState<Memory>('limitGifts', () => ({ ends: {}, days: {} }));

const isOpen = (player: Player, refId: number): boolean => (memory(player).ends[refId] ?? 0) > player.world.clock.now();

/** Puts a pack on offer for the player, at most once a day. */
function openGift(player: Player, refId: number): void {
  const { ends, days } = memory(player);
  const { clock } = player.world;
  if (days[refId] === clock.dayOf() || isOpen(player, refId) || !isFeatureOpen(player, eOpenRefId.limitGift)) return;
  days[refId] = clock.dayOf();
  const endTime = clock.now() + OPEN_TIME;
  ends[refId] = endTime;
  player.tell(CmdCode.LimitGiftBc, { gift: { refId, endTime } });
}

export const requestHandlers: Handlers = {
  [CmdCode.LimitGiftInfo]: (player) => ({
    gifts: rows
      .filter(({ refId }) => isOpen(player, refId))
      .map(({ refId }) => ({ refId, endTime: memory(player).ends[refId] })),
  }),
  [CmdCode.LimitGiftCheck]: (player, { refId }) => {
    for (const id of refId) if (rows.get(id)?.custom[0] === GiftTrigger.MainTask) openGift(player, id);
    return undefined;
  },
  [CmdCode.LimitGiftCheckItemEnoughGift]: (player, { itemRefId }) => {
    for (const row of findTriggeredGifts(rows, GiftTrigger.ItemShort, itemRefId)) openGift(player, row.refId);
    return undefined;
  },
  [CmdCode.LimitGiftBuy]: (player, { refId }) => {
    const row = rows.get(refId);
    if (!row || row.productId > 0 || !isOpen(player, refId)) throw new Refusal('这份礼包已经结束了');
    deduct(player, resolveGoods(row.cost));
    delete memory(player).ends[refId];
    return { rewards: grant(player, resolveGoods(row.reward)) };
  },
};

registerSeller(CmdPayType.LimitGift, {
  find: ({ param }) => rows.get(param),
  check: (player, { param, productId }) => rows.get(param)?.productId === productId && isOpen(player, Number(param)),
  deliver(player, { param }) {
    const { refId, reward } = rows.get(param)!;
    delete memory(player).ends[refId];
    grant(player, resolveGoods(reward));
    player.tell(CmdCode.LimitGiftBc, { gift: { refId, endTime: 0, status: true } });
  },
});
