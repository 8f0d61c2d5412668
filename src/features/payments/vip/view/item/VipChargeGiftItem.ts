import { PathUtil } from '#framework/util/PathUtil';
import { VipChargeGiftItemUI } from '#ui/vip/item/VipChargeGiftItem';
import { VipLevelRefMgr } from '../../VipRefs';

/** Distance of each item's model from the centre if a pack shows two models, in pixels. */
const MODEL_OFFSET = 165;
/** Vertical offset of carriage models, in pixels. */
const CARRIAGE_OFFSET = -100;

/** Shows the one or two most attractive items of a VIP pack as models. */
export class VipChargeGiftItem extends VipChargeGiftItemUI {
  constructor() {
    super();
    this.modelShow.boxVehicle.centerY = CARRIAGE_OFFSET;
    this.modelShow1.boxVehicle.centerY = CARRIAGE_OFFSET;
  }

  setData(vipLevel: number): void {
    const row = VipLevelRefMgr.it.getVipLimitGiftRef(vipLevel);
    if (!row) return;
    const { rewardBuyShowItemId, rewardBuyShowItemId1, nameIcon, nameIcon1 } = row;
    const isPair = rewardBuyShowItemId1 > 0;
    this.box.centerX = isPair ? -MODEL_OFFSET : 0;
    this.box1.visible = isPair;
    this.modelShow.setData(rewardBuyShowItemId);
    this.modelName.setData(rewardBuyShowItemId);
    this.modelName.setImgName(PathUtil.getHeadVip(nameIcon));
    this.modelShow1.setData(rewardBuyShowItemId1);
    this.modelName1.setData(rewardBuyShowItemId1);
    this.modelName1.setImgName(isPair ? PathUtil.getHeadVip(nameIcon1) : '');
  }
}
