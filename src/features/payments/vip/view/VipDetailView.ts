import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ease } from '#engine/ease';
import type { PointerEvent } from '#engine/Stage';
import { tween } from '#engine/Tween';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { confirmCost } from '#kit/view/ask';
import { bindPager } from '#kit/view/bindPager';
import { setBuyButtonSkin } from '#kit/view/setBuyButtonSkin';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { VipDetailViewUI } from '#ui/vip/VipDetailView';
import { isVipGiftFree } from '../badges';
import { VipProxy } from '../VipProxy';
import { type VipLevelRef, VipLevelRefMgr } from '../VipRefs';

const PAGE_WIDTH = 750;
const SLIDE_MS = 300;

/** VIP levels with their gifts. Each page shows one level. */
export class VipDetailView extends view(VipDetailViewUI, eOpenRefId.vip) {
  private row: VipLevelRef | null = null;
  private levels!: { go(row: VipLevelRef): void };

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.PlayerBc, CmdCode.VipInfo], this.updateUI),
      [CmdCode.VipBuyGift]: this.showNextGift,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { btnBuy, btnPri, btnCharge, chargeGift } = ui;
    const isSold = !gameHooks.hideRecharge();
    btnPri.visible = isSold;
    btnCharge.visible = isSold;
    btnPri.on('click', this, () => pushView(btnPri, 'VipPrivilegeView'));
    btnCharge.on('click', this, () =>
      pushView(btnCharge, 'RechargeDiamondView', { data: eOpenRefId.diamondsRecharge }),
    );
    chargeGift.on('click', this, (tap: PointerEvent) =>
      GetWayMgr.it.pushMediatorOfId(eGetWayType.VipChargeGift, this.row?.refId, tap),
    );
    btnBuy.clickHandler = () => this.buy();
    this.levels = bindPager(
      ui,
      () => VipProxy.re.getAllShowVipRefs(),
      (row) => this.showLevel(row),
    );
    void VipProxy.re.requestVipInfo();
  }

  /** Shows the player's own VIP level first. Later updates keep the selected level. */
  protected override updateUI(): void {
    const row = this.row ?? VipProxy.re.getVipRef();
    if (row) this.levels.go(row);
  }

  /**
   * After a purchase, selects the next VIP level whose gift the player can get. Stays at the current level if there is
   * none.
   */
  private showNextGift(): void {
    const from = this.row?.refId ?? 0;
    const next = VipLevelRefMgr.it
      .getAllRefs()
      .find(({ refId }) => refId > from && refId <= GlobalData.player.vipLevel && !VipProxy.re.isBuyVipPackage(refId));
    if (next) this.levels.go(next);
    else this.updateUI();
  }

  private showLevel(row: VipLevelRef): void {
    const way = this.row ? Math.sign(row.refId - this.row.refId) : 0;
    const { boxContent, view0, view1 } = this.ui;
    this.row = row;
    this.showGift(row);
    if (way === 0) {
      if (boxContent.x === 0) view0.setData(row.refId);
      return;
    }
    view1.x = way * PAGE_WIDTH;
    view1.setData(row.refId);
    // Block taps until the animation has ended.
    this.ui.mouseEnabled = false;
    const done = (): void => {
      view0.setData(row.refId);
      view1.clear();
      boxContent.x = 0;
      this.ui.mouseEnabled = true;
    };
    tween(boxContent, { x: -way * PAGE_WIDTH }, SLIDE_MS, { ease: ease.quadOut, done });
  }

  private showGift(row: VipLevelRef): void {
    const { ui } = this;
    const { refId } = row;
    const { buyGift, m83, red8, y128 } = Language;
    const isBought = VipProxy.re.isBuyVipPackage(refId);
    const [price] = ItemUtils.design2itemList(row.price);
    const [before] = ItemUtils.design2itemList(row.priceShow);
    ui.progress.update();
    ui.lbName.text = StringUtil.format(y128, refId);
    ui.listItem.array = ItemUtils.design2itemList(row.rewardBuy);
    ui.priceShow.show(before ?? null);
    ui.price.show(isVipGiftFree(row) ? null : price!);
    ui.btnBuy.visible = !isBought;
    ui.imgAlreadyBuy.visible = isBought;
    ui.btnBuy.label = isVipGiftFree(row) ? red8 : buyGift;
    setBuyButtonSkin(ui.btnBuy, isVipGiftFree(row) ? null : price);
    RPMgr.setIcon(isVipGiftFree(row) && !isBought, ui.btnBuy);
    RPMgr.setIcon(refId > 0 && !VipProxy.re.isBuyVipPackage(0), ui.btnLeft);
    ui.chargeGift.visible = VipLevelRefMgr.it.getVipLimitGiftRef(refId) !== null;
    ui.lblDesc.text = StringUtil.format(m83, refId);
    ui.imgSoldOut.visible = VipProxy.re.isBuyChargeGift(refId);
  }

  private async buy(): Promise<void> {
    const { row } = this;
    if (!row) return;
    const { p819, p820 } = Language;
    if (GlobalData.player.vipLevel < row.refId) {
      gameHooks.showTips(StringUtil.format(p819, row.name));
      return;
    }
    const cost = isVipGiftFree(row) ? [] : ItemUtils.design2itemList(row.price);
    if (!(await confirmCost(cost, StringUtil.format(p820, row.name)))) return;
    await submit(this.ui.btnBuy, () => VipProxy.re.requestVipBuyGift(row.refId, false));
  }
}
