import type { ItemVO } from '#data/item/ItemVO';
import { NativeRewardItemUI } from '#ui/share/item/NativeRewardItem';
import { WxShareMgr } from '../../WxShareMgr';

/** Reward for entering a friend's code. */
export class NativeRewardItem extends NativeRewardItemUI {
  set dataSource(item: ItemVO) {
    this.item.setData(item);
    this.lbName.text = item.itemName;
    this.lbName.color = item.orderColor;
    this.imgHas.visible = !!WxShareMgr.it.inviter;
  }
}
