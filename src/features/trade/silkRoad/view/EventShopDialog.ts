import { ItemUtils } from '#data/item/ItemUtils';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import type { CmdSilkRoadEvent } from '#protocol/net';
import { EventShopDialogUI } from '#ui/silkRoad/EventShopDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { SilkRoadUtil } from '../SilkRoadUtil';
import { bindGiveUpButton } from './bindGiveUpButton';

/** Event on the road: a pedlar sells an item at a discount. */
export class EventShopDialog extends view(EventShopDialogUI)<readonly [event: CmdSilkRoadEvent]> {
  protected override onInitUI(): void {
    const [event] = this.args;
    const { ui } = this;
    const row = SilkRoadRefMgr.it.getWeightRef(event.eventRefId);
    const offer = SilkRoadUtil.getRewardRef(event);
    const [price] = ItemUtils.design2itemList(offer?.cost);
    const [before] = ItemUtils.design2itemList(offer?.originalCost);
    const [item] = ItemUtils.server2itemList(event.shopReward);
    if (!row || !price || !item) {
      this.destroy();
      return;
    }
    ui.lbName.text = SilkRoadRefMgr.it.getTypeRef(row.type)?.name ?? '';
    ui.lbDesc.text = row.desc;
    ui.vItem.setData(item);
    ui.lbItemName.text = item.itemName;
    ui.lbItemName.color = item.orderColor;
    ui.imgCost2.skin = price.getItemIcon();
    ui.lbPrice.text = price.getBriefCount();
    ui.imgCost.skin = before?.getItemIcon() ?? '';
    ui.lbOldPrice.text = before?.getBriefCount() ?? '';
    ui.viewRes.dataSource = price.itemRefId;
    ui.btnBuy.clickHandler = async () => {
      if (!ItemUtils.checkAndShowConsumeEnough([price])) return;
      const isKept = price.itemRefId === eCURRENCY_INITIAL_TYPE.SILK_ROAD_COIN;
      if (isKept && ShopProxy.re.getSpendable(price.itemRefId) < price.count) UIHelper.showTips(Language.w56);
      else if (await submit(ui.btnBuy, () => SilkRoadProxy.re.sendSilkRoadDealEvent(event.eventUniqueId)))
        this.destroy();
    };
    bindGiveUpButton(this, ui.btnGiveUp, event);
  }
}
