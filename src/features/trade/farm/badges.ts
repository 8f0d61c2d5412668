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

/** The farm's shop has something that she should look at: of what the server sells her, not of all that it might. */
function shopCalls(): boolean {
  const goods = ShopProxy.re.getShopExchangeVO(eShopId.FarmShop).getCmdShopItemVOs();
  return goods.some(({ purchaseTimes, shopItemRefId }) => {
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    return !!row && row.showRP > 0 && row.amount > purchaseTimes;
  });
}

/** Something is ripe, also while she is elsewhere, or a plot lies bare and she has seeds. */
export const farmCtrl = badges({
  fnId: eOpenRefId.farm,
  below: () => FarmProxy.re.getRPPath(),
  on: [FarmInfo, FarmPlantTree, FarmHarvest, FarmUseFood, FarmUnlockIndex, ShopInfo, ShopPurchaseItem],
  itemTypes: [CmdItemType.item],
  everySecond: true,
  lights: () => [
    [FarmProxy.re.getShopRPPath(), !gameHooks.hideRecharge() && shopCalls()],
    [FarmProxy.re.getRewardRPPath(), OpenMgr.checkOpenId(eOpenRefId.FarmAuto) && FarmUnlockRefMgr.it.canOnceReward],
    [FarmProxy.re.getPlantRPPath(), FarmUnlockRefMgr.it.hasEmptyLand && FarmSeedRefMgr.it.hasSeed],
  ],
});
