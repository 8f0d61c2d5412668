import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { refundOffers, type ZeroBuyRef } from './ZeroBuyRefMgr';
import { ZeroMoneyShoppingProxy } from './ZeroMoneyShoppingProxy';

/**
 * Key under which the server stores whether a pack is still new to the player: true by default, false once the player
 * has seen the pack.
 */
export const newOfferKey = (refId: number): string => `ZeroBuy${refId}`;

function hasOfferBadge(row: ZeroBuyRef): boolean {
  const { re } = ZeroMoneyShoppingProxy;
  if (re.getZeroBuyInfo(row.refId)) return re.canTake(row);
  return row.vipLevel <= GlobalData.player.vipLevel && CommonProxy.re.getJson(newOfferKey(row.refId), true);
}

const { ZeroBuyInfo, ZeroBuy, ZeroBuyReturnReward, ZeroBuyDailyReward, PlayerAppendInfoSave, PlayerBc } = CmdCode;

/** Badge of each pack, shown while the player can claim a reward or refund, or hasn't seen the pack yet. */
export const zeroMoneyShoppingCtrl = badges({
  fnId: EFnId.zeroMoneyShopping,
  on: [ZeroBuyInfo, ZeroBuy, ZeroBuyReturnReward, ZeroBuyDailyReward, PlayerAppendInfoSave, PlayerBc],
  lights: {
    '': () => Object.fromEntries(refundOffers().map((row) => [`RP_${row.refId}`, hasOfferBadge(row)])),
  },
});
