import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdDesignWorkShopSuitInfo } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, RENOWN, resolveGoods } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { directWorkshopMakeClothesRef, directWorkshopSuitUnlockRef } from '../tables';

const suits = loadRows(directWorkshopSuitUnlockRef);
const steps = loadRows(directWorkshopMakeClothesRef);

interface Workshop {
  /** Finished pieces: ids of `directWorkshopMakeClothesRef` rows. */
  readonly steps: number[];
  /** Number of unlocked suits that the client was notified of. */
  told: number;
}

const workshopOf = definePlayerState<Workshop>('workshop', () => ({ steps: [], told: 0 }));

const isUnlocked = ({ record }: Player, suit: number): boolean =>
  record.level >= (suits.get(suit)?.level ?? Number.POSITIVE_INFINITY);

const suitVO = (player: Player, suitRefId: number): MessageBody<CmdDesignWorkShopSuitInfo> => ({
  suitRefId,
  unlock: isUnlocked(player, suitRefId),
  makeRefIds: workshopOf(player).steps.filter((id) => steps.get(id)?.suitRefId === suitRefId),
});

export const requestHandlers: Handlers = {
  [CmdCode.DesignWorkShopInfo]: (player) => ({ suitInfos: suits.map(({ suitRefId }) => suitVO(player, suitRefId)) }),
  [CmdCode.DesignWorkShopMakeClothes]: (player, { refId }) => {
    const step = steps.get(refId);
    const done = workshopOf(player).steps;
    if (!step || !isUnlocked(player, step.suitRefId)) throw new Refusal('这套衣裳还不能裁');
    const before = steps.find(({ suitRefId, order }) => suitRefId === step.suitRefId && order === step.order - 1);
    if (done.includes(refId) || (before && !done.includes(before.refId))) throw new Refusal('还没有轮到这一件');
    deduct(player, resolveGoods(step.cost));
    done.push(refId);
    return { suitInfo: suitVO(player, step.suitRefId), reward: grant(player, resolveGoods(step.reward)) };
  },
};

/** Notifies the client of suits that the player's new level unlocks. */
function notifyUnlockedSuits(player: Player): void {
  const own = workshopOf(player);
  const open = suits.filter(({ suitRefId }) => isUnlocked(player, suitRefId));
  const news = open.slice(own.told);
  own.told = open.length;
  const suitInfos = news.map(({ suitRefId }) => suitVO(player, suitRefId));
  if (news.length > 0) player.tell(CmdCode.DesignWorkShopSuitInfoChangeBc, { suitInfos });
}

export function start(world: World): void {
  // Renown raises the player's level. Wait until the listener that does so has run.
  world.events.on('gained', (player, id) => id === RENOWN && setImmediate(notifyUnlockedSuits, player));
}
