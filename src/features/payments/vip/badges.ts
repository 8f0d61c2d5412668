import { ItemUtils } from '#data/item/ItemUtils';
import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { VipProxy } from './VipProxy';
import { type VipLevelRef, VipLevelRefMgr } from './VipRefs';

export const isVipGiftFree = ({ price }: VipLevelRef): boolean =>
  ItemUtils.design2itemList(price).every(({ count }) => count <= 0);

/** Badge of the VIP levels. Lit while the free gift of a reached level can be claimed. */
export const vipCtrl = badges({
  fnId: EFnId.vip,
  on: [CmdCode.VipInfo, CmdCode.VipBuyGift, CmdCode.PlayerBc, CmdCode.PlayerAppendInfoSave],
  lights: {
    '': () =>
      VipLevelRefMgr.it.getAllRefs().some((row) => {
        const { refId } = row;
        return refId <= GlobalData.player.vipLevel && isVipGiftFree(row) && !VipProxy.re.isBuyVipPackage(refId);
      }),
  },
});

/** Badge of the VIP packs. Lit if the player can buy a pack and hasn't opened the view with the packs today. */
export const RPVipChargeGiftCtrl = badges({
  fnId: eOpenRefId.VipChargeGift,
  on: [CmdCode.VipInfo, CmdCode.VipChargeGiftBc, CmdCode.PlayerBc, CmdCode.PlayerAppendInfoSave, CmdCode.HourRefreshBc],
  lights: {
    '': () =>
      CommonProxy.re.getIsDayFirst(CommonName.VipChargeGiftRP) &&
      VipLevelRefMgr.it
        .getVipLimitGiftRefs()
        .some(({ vipLevel }) => vipLevel <= GlobalData.player.vipLevel && !VipProxy.re.isBuyChargeGift(vipLevel)),
  },
});
