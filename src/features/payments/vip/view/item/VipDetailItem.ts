import { PathUtil } from '#framework/util/PathUtil';
import { VipDetailItemUI } from '#ui/vip/item/VipDetailItem';
import { VipLevelRefMgr } from '../../VipRefs';

/** Large picture of an outfit whose pieces are in the gift of a VIP level. Also shows the level's name. */
export class VipDetailItem extends VipDetailItemUI {
  private level = -1;

  setData(level: number): void {
    if (level === this.level) return;
    this.level = level;
    this.modelShow.setData(this.getItemId());
    this.modelName.setData(this.getItemId());
    this.modelName.setImgName(PathUtil.getVipName(level));
  }

  clear(): void {
    this.level = -1;
    this.modelShow.setData(0);
    this.modelName.setData(0);
  }

  getItemId(): number {
    return VipLevelRefMgr.it.getVipLevelRefById(this.level)?.rewardBuyShowItemId ?? 0;
  }
}
