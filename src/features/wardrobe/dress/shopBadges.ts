import { ItemUtils } from '#data/item/ItemUtils';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { badges } from '#data/redpoint/badges';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { NotifyName } from '#framework/facade/NotifyName';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { ClothesTargetMgr } from './ClothesTargetMgr';
import { DesignWorkshopProxy } from './DesignWorkshopProxy';
import { DesignWorkshoRefMgr } from './DesignWorkshoRefMgr';
import { DressSaleProxy, type SaleGoods } from './DressSaleProxy';

/** Badge for the dye shop's new clothes. Shown each day until the player has seen them. */
export const colouredGlazeCtrl = badges({
  fnId: eOpenRefId.colouredGlaze,
  on: [CmdCode.PlayerGetTempData, CmdCode.PlayerSaveTempData, CmdCode.HourRefreshBc],
  skin: eRpSkinType.newType,
  lights: {
    '': () => PlayerProxy.re.getTempData(TEMP_DATA_KEY.COLOURED_GLAZE_NEW) !== `${TimerUtils.getNowZeroPoint()}`,
  },
});

const { TaskInfoList, TaskReward, TaskInfoVobc } = CmdCode;

/** Badge of the clothes targets (tasks with clothes as rewards). Shown while the player can claim a reward. */
export const clothesTargetCtrlFn = badges({
  fnId: eOpenRefId.clothesTarget,
  on: [TaskInfoList, TaskReward, TaskInfoVobc],
  lights: { '': () => ClothesTargetMgr.it.hasReward },
});

const { DesignWorkShopInfo, DesignWorkShopMakeClothes, DesignWorkShopSuitInfoChangeBc } = CmdCode;

/** Badges of the design workshop, one for each suit of which the player can make a piece now. */
export const RPDesignWorkshopCtrl = badges({
  fnId: eOpenRefId.DesignWorkshop,
  on: [DesignWorkShopInfo, DesignWorkShopMakeClothes, DesignWorkShopSuitInfoChangeBc],
  bag: true,
  lights: {
    WorkShop: () =>
      Object.fromEntries(
        DesignWorkshoRefMgr.it.getSuitUnlockRefs().map(({ suitRefId }) => [suitRefId, canMake(suitRefId)]),
      ),
  },
});

function canMake(suit: number): boolean {
  const info = DesignWorkshopProxy.re.getInfoById(suit);
  return (
    !!info &&
    DesignWorkshoRefMgr.it
      .getMakeClothesRefs(suit)
      .some(({ refId }) => !info.isAlreadyMake(refId) && info.isCanMake(refId))
  );
}

const { GarmentShopInfo, GarmentShopItemBuy, GarmentShopBuyBc, PlayerAppendInfoSave } = CmdCode;

/** Badge of the clothes sale. Shown before the first visit, and while sale tokens can buy a missing piece. */
export const RPDressSaleCtrl = badges({
  fnId: eOpenRefId.DressSale,
  on: [GarmentShopInfo, GarmentShopItemBuy, GarmentShopBuyBc, PlayerAppendInfoSave, NotifyName.DressSaleAdd],
  items: [eCURRENCY_INITIAL_TYPE.DressSaleCost],
  lights: {
    '': () => {
      const { info, isSeen } = DressSaleProxy.re;
      // Ignore pieces that the player already owns, for example from an earlier sale.
      const canPay = ({ reward, cost }: SaleGoods): boolean =>
        cost !== '' && ItemUtils.isCostEnough(cost) && !ItemUtils.isCostEnough(reward);
      return !!info && (!isSeen || info.goods.some(canPay));
    },
  },
});
