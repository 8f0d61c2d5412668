import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { bindPurchaseButton } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { NewHandGiftViewUI } from '#ui/newHandGift/NewHandGiftView';
import { NewHandGiftMgr } from '../NewHandGiftMgr';

interface RewardCell extends Node {
  readonly boxItem: Node;
  readonly imgQualityBtn: Image;
  readonly imgItemIcon: Image;
  readonly lblName: Label;
}

/** Number of rewards that fit into the row at full size. If there are more, all rewards are scaled down. */
const FULL_SIZE_COUNT = 4;
/** Rewards between the first and the last one stand lower by this many pixels, so that the row forms an arc. */
const ARC_DEPTH = 37;

/** Sells the pack for new players. */
export class NewHandGiftView extends view(NewHandGiftViewUI) {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.NewHandGiftActiveBc, CmdCode.NewHandGiftBuyBc], () => this.destroy()),
      ...onAny([CmdCode.NewHandGiftInfo, CmdCode.ProductInfo], this.updateUI),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.listItem.renderHandler = (cell: RewardCell, index: number) => {
      const item: ItemVO = ui.listItem.getItem(index);
      cell.boxItem.y = index > 0 && index < ui.listItem.length - 1 ? ARC_DEPTH : 0;
      cell.imgQualityBtn.skin = item.qualitySkin;
      cell.imgItemIcon.skin = item.getItemIcon();
      cell.lblName.text = `${item.itemName}*${item.getBriefCount()}`;
      this.bindItemDetails(cell, item);
    };
  }

  protected override updateUI(): void {
    const row = NewHandGiftMgr.it.getNewHandGiftRef();
    if (!row || NewHandGiftMgr.it.isBuy()) {
      this.destroy();
      return;
    }
    const { ui } = this;
    const rewards = ItemUtils.design2itemList(row.reward);
    const [first, second] = rewards;
    ui.listItem.repeatX = Math.max(FULL_SIZE_COUNT, rewards.length);
    ui.listItem.scale(FULL_SIZE_COUNT / ui.listItem.repeatX);
    ui.listItem.array = rewards;
    this.showHighlight(ui.imgBtnRight, ui.lblRight, first);
    this.showHighlight(ui.imgBtnLeft, ui.lblLeft, second);
    bindPurchaseButton(ui.btnBuy, { product: row.productId, payType: CmdPayType.newHandGiftType, refId: row.refId });
    countdown(ui.lblTime, NewHandGiftMgr.it.getEndTime(), (left) => {
      ui.lblTime.text = Language.kk107 + TimerUtils.leftTime(left, 'hh:mm:ss');
      ui.lblOver.text = left > 0 ? '' : Language.c78;
      if (left <= 0) ui.btnBuy.clickHandler = () => gameHooks.showTips(Language.c78);
    });
  }

  /** Shows one of the first two rewards beside the woman in the picture. */
  private showHighlight(picture: Image, label: Label, item: ItemVO | undefined): void {
    picture.visible = item !== undefined;
    label.text = item?.itemName ?? '';
    if (!item) return;
    picture.skin = item.getItemIcon();
    this.bindItemDetails(picture, item);
  }

  private bindItemDetails(node: Node, item: ItemVO): void {
    node.clickHandler = () => ItemUtils.showCustomItemDetailFrom(item, NewHandGiftView.NAME, null);
  }
}
