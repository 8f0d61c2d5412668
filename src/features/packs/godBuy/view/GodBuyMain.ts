import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { TempleProxy } from '#features/business/temple/TempleProxy';
import { type GodPack, TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { bindPurchaseButton } from '#kit/view/pack';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { GodBuyMainUI } from '#ui/godBuy/GodBuyMain';

/** Sells a pack that unlocks a god. */
export class GodBuyMain extends view(GodBuyMainUI, eOpenRefId.Temple) {
  private pack!: GodPack;
  /** Id of the god whose pack the player has ordered; 0 before an order. */
  private orderedGodId = 0;

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.ProductInfo], this.showPrice),
      [NotifyName.DIALOG_CLOSE]: (name) => name === 'ItemRewardDialog' && this.closeWithTip(),
    };
  }

  protected override onInitUI(): void {
    const pack = TempleRefMgr.it.getBuyRef(TempleProxy.re.getBuyInfo()?.curRefId ?? 0);
    if (!pack) {
      gameHooks.showTips(Language.t23);
      this.destroy();
      return;
    }
    const { ui } = this;
    const { godId, functionId } = pack;
    this.pack = pack;
    void CommonProxy.re.sendPlayerAppendInfoSave(`GodBuy${functionId}`, `${TimerUtils.serverTime}`, true);
    ui.btnDetail.clickHandler = () => pushView(ui.btnDetail, 'GodBuyDetailDialog', godId);
    ui.img.on('click', this, () => pushView(ui.img, 'GodBuySkillPreDialog', TempleRefMgr.it.getRef(godId)!));
    ui.lbTitle.text = pack.name;
    ui.img.skin = PathUtil.getSkill(pack.icon);
    ui.statue.show(pack);
    ui.lbl1.text = `+${MathUtil.brief(pack.desc1)}`;
    ui.lbl2.text = `+${MathUtil.brief(pack.desc2)}%`;
    ui.listItem.array = ItemUtils.design2itemList(pack.reward);
    this.showPrice();
  }

  private showPrice(): void {
    const { godId, productId: product, refId } = this.pack;
    // The purchase finished while the client was disconnected. No reward dialog will open, so close the view here.
    if (TempleProxy.re.hasBuy(refId) && !ViewMgr.it.getMediator('ItemRewardDialog')) {
      this.closeWithTip();
      return;
    }
    bindPurchaseButton(
      this.ui.btnBuy,
      { product, payType: CmdPayType.fiveGodsDirectBuy },
      {
        vip: this.ui.lblExp,
        label: (price) => `${price}${Language.p118}`,
        ordered: () => {
          this.orderedGodId = godId;
        },
      },
    );
  }

  /** Closes the view. If the player has ordered the pack, `GodBuyTip` then announces the god. */
  private closeWithTip(): void {
    const god = TempleRefMgr.it.getRef(this.orderedGodId);
    if (god) ViewMgr.it.push('GodBuyTip', god);
    this.destroy();
  }
}
