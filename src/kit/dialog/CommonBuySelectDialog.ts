import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { PointerEvent } from '#engine/Stage';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CommonBuySelectDialogUI } from '#ui/kit/dialog/CommonBuySelectDialog';
import { kitHooks } from '../hooks';
import { submit } from '../view/tap';
import { trackTap } from './trackTap';

/** Ids of the item to use (`itemId`) and the item to get (`counterId`), with price and purchases left today. */
export type BuySelectArgs = readonly [itemId: number, price: ItemVO, left: number, counterId: number];

/** Offers two ways to get more of an item, such as investment attempts: use a voucher for the item, or buy a unit. */
export class CommonBuySelectDialog extends view(CommonBuySelectDialogUI)<BuySelectArgs> {
  /** Refreshes the dialog while it is open: the player may get more items or a new VIP level. */
  protected override listens(): EventHandlers {
    return onAny([CmdCode.ItemBc, CmdCode.PlayerBc], this.updateUI);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [itemId, price, left, counterId] = this.args;
    const item = new ItemVO(itemId, 1);
    ui.item.setData(item);
    ui.lblName.text = Language.BtnText.Use + item.itemName;
    ui.lblNum.text = `${Language.p210}${item.itemName}:${item.getBriefBagCount()}`;
    ui.btn.clickHandler = () => this.use(item);
    ui.item1.setData(price);
    ui.lblName1.text = price.itemName + Language.BtnText.Buy;
    ui.lblCount.text = StringUtil.format(Language.y164, left);
    ui.lblNum1.text = `${StringUtil.format(Language.kk80, price.itemName)}:${price.getBriefBagCount()}`;
    ui.btn1.clickHandler = (tap: PointerEvent) => this.buy(tap);
    const next = gameHooks.hideRecharge() ? null : kitHooks.moreWithVip(counterId);
    ui.htmlCan.visible = next !== null;
    if (next) ui.htmlCan.text = `VIP${next.level} ${StringUtil.format(Language.p303, next.more)}`;
    this.showBoxAd();
  }

  /** Hook for `CommonBuySelectAdDialog`, which also offers a rewarded video. Does nothing here. */
  protected showBoxAd(): void {}

  private buy(tap: PointerEvent): void {
    const [, price, left, counterId] = this.args;
    if (left <= 0) gameHooks.showTips(Language.p121);
    else if (ItemUtils.checkAndShowConsumeEnoughWithLog([price], tap)) {
      void submit(this.ui.btn1, () => kitHooks.buyCount(counterId));
      this.destroy();
    }
  }

  private use(item: ItemVO): void {
    const { btn } = this.ui;
    const owned = item.getBagCount();
    if (owned <= 0) {
      gameHooks.showTips(Language.p852);
      trackTap(btn, 'ItemInfoDialog');
      ItemUtils.showItemGetWay(item.itemRefId);
      return;
    }
    if (owned === 1) void submit(btn, () => ItemProxy.re.sendItemUse(item.itemRefId, 1));
    else {
      trackTap(btn, 'ItemUseDialog');
      kitHooks.useItem(item);
    }
    this.destroy();
  }
}
