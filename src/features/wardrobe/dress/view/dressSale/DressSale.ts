import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { orderProduct } from '#kit/view/pack';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { DressSaleUI } from '#ui/dress/dressSale/DressSale';
import { DressSaleProxy, type SaleGoods, type SaleTab } from '../../DressSaleProxy';
import { DressUtil } from '../../DressUtil';
import { parseSaleGoods } from './saleOffer';

/** Temporary sale of clothes for real money or sale tokens. */
export class DressSale extends view(DressSaleUI) {
  protected override listens(): EventHandlers {
    const { GarmentShopInfo, GarmentShopItemBuy, GarmentShopBuyBc, ItemBc } = CmdCode;
    return onAny([GarmentShopInfo, GarmentShopItemBuy, GarmentShopBuyBc, ItemBc], this.refresh);
  }

  protected override onInitUI(): void {
    if (!bindActivity(this, CmdEnumActivityType.GarmentShop)) return;
    const { panel, boxDress, listTab, listGoods, btnBuy } = this.ui;
    panel.dressed = (clothes) => this.setFemaleBg(clothes);
    boxDress.on('click', this, () => {
      if (this.goods) DressUtil.openDressDetailView(parseSaleGoods(this.goods).piece?.refId ?? 0, boxDress);
    });
    for (const list of [listTab, listGoods]) list.selectEnable = true;
    listTab.selectHandler = () => this.showTab();
    listGoods.selectHandler = () => this.showGoods();
    btnBuy.clickHandler = () => this.buy();
    listTab.array = DressSaleProxy.re.getTabRefs();
    listTab.selectedIndex = 0;
    void DressSaleProxy.re.sendGarmentShopInfo();
    void DressSaleProxy.re.markSeen();
    this.sendNotification(NotifyName.DressSaleRP);
  }

  protected override updateUI(): void {
    this.refresh();
  }

  private get goods(): SaleGoods | null {
    return this.ui.listGoods.selectedItem;
  }

  private refresh(): void {
    const { listTab, listGoods, txtCount } = this.ui;
    const { re } = DressSaleProxy;
    const left = re.getTotalCount() - re.getCount();
    const gift = re.getReward();
    // Hide the hint about the gift for buying several pieces if too few unowned pieces are left to earn it.
    const isWithinReach = left > 0 && left <= re.countMissing();
    txtCount.text = gift && isWithinReach ? StringUtil.format(Language.saleGift, left, gift.itemName) : '';
    listTab.refresh();
    listGoods.refresh();
    this.showGoods();
  }

  private showTab(): void {
    const { listTab, listGoods } = this.ui;
    listGoods.selectedIndex = -1;
    listGoods.array = DressSaleProxy.re.getShopRefs((listTab.selectedItem as SaleTab | null)?.refId ?? 0);
    listGoods.selectedIndex = 0;
    listGoods.scrollTo(0);
  }

  private showGoods(): void {
    const { ui, goods } = this;
    if (!goods) return;
    const { piece, tokens, money } = parseSaleGoods(goods);
    if (piece) ui.panel.show(piece);
    ui.cost.visible = tokens !== null;
    if (tokens) ui.cost.show(tokens);
    ui.txtVip.text = tokens ? '' : (money?.vip ?? '');
    ui.btnBuy.label = (!tokens && money?.price) || Language.p612;
    ui.btnBuy.gray = !!piece && ItemProxy.re.getCount(piece.refId) > 0;
  }

  private buy(): void {
    const { goods, ui } = this;
    if (!goods) return;
    const { piece, tokens, money } = parseSaleGoods(goods);
    if (piece && ItemProxy.re.getCount(piece.refId) > 0) UIHelper.showTips(Language.y53);
    else if (tokens) void submit(ui.btnBuy, () => DressSaleProxy.re.sendGarmentShopItemBuy(goods.refId));
    else if (money)
      void orderProduct(ui.btnBuy, {
        product: goods.productId,
        payType: CmdPayType.garmentShopType,
        refId: goods.refId,
      });
    else ItemUtils.checkAndShowConsumeEnough(goods.cost);
  }
}
