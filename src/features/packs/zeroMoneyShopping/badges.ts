import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { refundOffers, type ZeroBuyRef } from './ZeroBuyRefMgr';
import { ZeroMoneyShoppingProxy } from './ZeroMoneyShoppingProxy';

/** Key under which the server stores `false` once the player has seen a pack. Until then, the pack is new. */
export const newOfferKey = (refId: number): string => `ZeroBuy${refId}`;

function hasOfferBadge(row: ZeroBuyRef): boolean {
  const { re } = ZeroMoneyShoppingProxy;
  if (re.getZeroBuyInfo(row.refId)) return re.canTake(row);
  return row.vipLevel <= GlobalData.player.vipLevel && CommonProxy.re.getJson(newOfferKey(row.refId), true);
}

const { ZeroBuyInfo, ZeroBuy, ZeroBuyReturnReward, ZeroBuyDailyReward, PlayerAppendInfoSave, PlayerBc } = CmdCode;

/** Badge of each pack with a later refund, lit if the pack is new or the player can claim a reward or refund. */
export const zeroMoneyShoppingCtrl = badges({
  fnId: EFnId.zeroMoneyShopping,
  on: [ZeroBuyInfo, ZeroBuy, ZeroBuyReturnReward, ZeroBuyDailyReward, PlayerAppendInfoSave, PlayerBc],
  lights: {
    '': () => Object.fromEntries(refundOffers().map((row) => [`RP_${row.refId}`, hasOfferBadge(row)])),
  },
});
