/*
 * Registers the farm with the platform. At login it requests the player's own farm, and each
 * harvest answer goes on to the shared reward display.
 */
import { GlobalData } from '#data/player/GlobalData';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { farmCtrl } from './badges';
import { FarmProxy } from './FarmProxy';

/**
 * Key in `ways` whose entry opens the farm shop at the wanted item, where the other two keys name
 * a view.
 */
const SHOP = 12501;

/** Farm, where the player grows plants from seeds and harvests them for rewards. */
export const farmFeature: Feature = {
  proxies: [FarmProxy],
  ways: {
    [eOpenRefId.farm]: 'FarmView',
    [eOpenRefId.FarmAuto]: 'FarmView',
    [SHOP]: ({ itemId }) => ShopProxy.re.openShopViewById(eShopId.FarmShop, null, itemId),
  },
  badges: [farmCtrl],
  login: { [CmdCode.FarmInfo]: { send: () => FarmProxy.re.cmdFarmInfoReqMsg(GlobalData.player.playerId) } },
  after: { [CmdCode.FarmHarvest]: showAnswerReward },
};
