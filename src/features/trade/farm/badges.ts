import { badges } from '#data/redpoint/badges';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopItemRefMgr } from '#features/goods/shop/ShopRefs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { gameHooks } from '#framework/hooks';
import { CmdCode } from '#protocol/codes';
import { CmdItemType } from '#protocol/net';
import { FarmProxy } from './FarmProxy';
import { FarmSeedRefMgr, FarmUnlockRefMgr } from './FarmRefs';

const { FarmInfo, FarmPlantTree, FarmHarvest, FarmUseFood, FarmUnlockIndex, ShopInfo, ShopPurchaseItem } = CmdCode;

/** Whether the farm shop offers goods marked with `showRP` that the player can still buy. */
function hasMarkedGoods(): boolean {
  const goods = ShopProxy.re.getShopExchangeVO(eShopId.FarmShop).getCmdShopItemVOs();
  return goods.some(({ purchaseTimes, shopItemRefId }) => {
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    return !!row && row.showRP > 0 && row.amount > purchaseTimes;
  });
}

/** Badges (red dots) of the farm: for shop goods, for ripe plants, and for empty plots if the player has seeds. */
export const farmCtrl = badges({
  fnId: eOpenRefId.farm,
  below: () => FarmProxy.re.getRPPath(),
  on: [FarmInfo, FarmPlantTree, FarmHarvest, FarmUseFood, FarmUnlockIndex, ShopInfo, ShopPurchaseItem],
  itemTypes: [CmdItemType.item],
  everySecond: true,
  lights: () => [
    [FarmProxy.re.getShopRPPath(), !gameHooks.hideRecharge() && hasMarkedGoods()],
    [FarmProxy.re.getRewardRPPath(), OpenMgr.checkOpenId(eOpenRefId.FarmAuto) && FarmUnlockRefMgr.it.canOnceReward],
    [FarmProxy.re.getPlantRPPath(), FarmUnlockRefMgr.it.hasEmptyLand && FarmSeedRefMgr.it.hasSeed],
  ],
});
