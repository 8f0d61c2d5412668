import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { grant, resolveGoods } from '#world/kit/goods';
import { registerSeller } from '#world/kit/sellers';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { fiveGodsDirectBuyRef } from '../tables';
import { hasGod, unlockGod } from './temple';

const packs = loadRows(fiveGodsDirectBuyRef);

/** Next god pack on sale. Skips gods that the player has already unlocked, even without buying their pack. */
const nextPack = (player: Player) => packs.find(({ godId }) => !hasGod(player, godId));

const infoOf = (player: Player) => ({
  info: {
    curRefId: nextPack(player)?.refId ?? 0,
    buyRefIds: packs.filter(({ godId }) => hasGod(player, godId)).map(({ refId }) => refId),
  },
});

export const requestHandlers: Handlers = {
  [CmdCode.FiveGodsDirectBuyInfo]: infoOf,
};

const daysOf = ({ clock, store }: World): number => clock.dayOf() - clock.dayOf(store.data.openTime) + 1;

// A purchase contains no pack id, so find the pack by its product id.
registerSeller(CmdPayType.fiveGodsDirectBuy, {
  check: (player, { productId }) => {
    const pack = nextPack(player);
    const isOpen = isFeatureOpen(player, eOpenRefId.Temple);
    return (
      isOpen &&
      pack?.productId === productId &&
      player.record.level >= pack.level &&
      daysOf(player.world) >= pack.openDay
    );
  },
  deliver: (player, { productId }) => {
    const { refId, godId, reward } = packs.find((pack) => pack.productId === productId)!;
    unlockGod(player, godId);
    player.tell(CmdCode.FiveGodsDirectBuyPayBc, { buyId: refId, reward: grant(player, resolveGoods(reward)) });
    player.tell(CmdCode.FiveGodsDirectBuyInfoBc, infoOf(player));
  },
});
