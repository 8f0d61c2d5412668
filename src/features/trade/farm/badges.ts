import { badges } from '#data/redpoint/badges';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import type { ShopItemRef } from '#features/goods/shop/ShopRefs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import { CmdItemType } from '#protocol/net';
import { FarmProxy } from './FarmProxy';
import { FarmSeedRefMgr, FarmUnlockRefMgr } from './FarmRefs';

const { FarmInfo, FarmPlantTree, FarmHarvest, FarmUseFood, FarmUnlockIndex, ShopInfo, ShopPurchaseItem } = CmdCode;

/** The farm's shop has something that she should look at. */
function shopCalls(): boolean {
  const shop = ShopProxy.re.getShopExchangeVO(eShopId.FarmShop);
  const isLeft = ({ amount, id }: ShopItemRef): boolean => amount > shop.getPurchaseTimes(id);
  return ShopProxy.re.getShopItems(eShopId.FarmShop).some((row) => row.showRP > 0 && isLeft(row));
}

/** Something is ripe, also while she is elsewhere, or a plot lies bare and she has seeds. */
export const farmCtrl = badges({
  fnId: eOpenRefId.farm,
  below: () => FarmProxy.re.getRPPath(),
  on: [FarmInfo, FarmPlantTree, FarmHarvest, FarmUseFood, FarmUnlockIndex, ShopInfo, ShopPurchaseItem],
  itemTypes: [CmdItemType.item],
  everySecond: true,
  lights: () => [
    [FarmProxy.re.getShopRPPath(), shopCalls()],
    [FarmProxy.re.getRewardRPPath(), OpenMgr.checkOpenId(eOpenRefId.FarmAuto) && FarmUnlockRefMgr.it.canOnceReward],
    [FarmProxy.re.getPlantRPPath(), FarmUnlockRefMgr.it.hasEmptyLand && FarmSeedRefMgr.it.hasSeed],
  ],
});
