import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { MonthlyCardRefMgr } from '#features/payments/monthCard/MonthCardRefs';
import { eMonthCardType } from '#framework/enums/activities';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eITEM_TYPE } from '#framework/enums/items';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { bindPurchaseButton } from '#kit/view/pack';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { RechargeLifelongPrivilegeViewUI } from '#ui/superCard/RechargeLifelongPrivilegeView';

const { lifePrivilege } = eMonthCardType;

/** Sells the lifelong privilege, which includes diamonds and an exclusive portrait, chat bubble and title. */
export class RechargeLifelongPrivilegeView extends view(RechargeLifelongPrivilegeViewUI, 0, BaseTabMediator) {
  private readonly row = MonthlyCardRefMgr.it.getMonthlyCardRefById(lifePrivilege)!;

  protected override listens(): EventHandlers {
    return onAny([CmdCode.PaySuccess, CmdCode.MonthlyCardBc, CmdCode.ProductInfo], this.updateUI);
  }

  protected override onInitUI(): void {
    const { ui, row } = this;
    const rewards = ItemUtils.design2itemList(row.mainReward);
    const ofKind = (type: number): ItemVO | undefined => rewards.find((item) => item.type === type);
    const details = (box: Node, item: ItemVO): unknown =>
      box.on('click', this, (tap: PointerEvent) => ItemUtils.showCustomItemDetailWithLog(item, tap));
    const diamonds = rewards.find(({ itemRefId }) => itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS);
    const head = ofKind(eITEM_TYPE.headPortrait);
    const bubble = ofKind(eITEM_TYPE.chatBubble);
    const title = DesignationRefMgr.it.getDesignationRefById(ofKind(eITEM_TYPE.playerTitle)?.itemRefId ?? 0);
    ui.boxDiamonds.visible = diamonds !== undefined;
    ui.boxHead.visible = head !== undefined;
    ui.boxBubble.visible = bubble !== undefined;
    ui.boxTitle.visible = title !== null;
    ui.lbDiamonds.text = `${diamonds?.count ?? 0}`;
    if (head) {
      ui.imgHead.skin = PathUtil.getHeadImgUrl(head.itemRefId);
      details(ui.boxHead, head);
    }
    if (bubble) {
      ui.imgBubble.skin = PathUtil.getChatBubbleUrl(bubble.itemRefId);
      details(ui.boxBubble, bubble);
    }
    if (title) {
      ui.imgTitle.skin = PathUtil.getTitleUrl(title.designationRefId);
      ui.lbHonour.text = title.name;
      ui.boxTitle.clickHandler = () => pushView(ui.boxTitle, 'PlayerTitleDetailView', title);
    }
    ui.list.array = row.desc.split('_');
  }

  protected override updateUI(): void {
    const { btnBuy, lbVip, card } = this.ui;
    const { refId, name, productId } = this.row;
    const isOwned = (ActivityProxy.re.getMonthCard(refId)?.days ?? 0) < 0;
    card.show(refId, name, Language.p286);
    bindPurchaseButton(btnBuy, { product: productId, payType: CmdPayType.MonthlyCard, refId }, { vip: lbVip });
    lbVip.visible = !isOwned;
    btnBuy.gray = isOwned;
    if (!isOwned) return;
    btnBuy.label = Language.x22;
    btnBuy.clickHandler = () => gameHooks.showTips(Language.x23);
  }
}
