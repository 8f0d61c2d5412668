import { ItemProxy } from '#data/item/ItemProxy';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopRefMgr } from '#features/goods/shop/ShopRefs';
import { showCurrencies } from '#features/goods/shop/view/parts';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { eShopId } from '#framework/enums/shops';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { Compare } from '#framework/util/Compare';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { HelpBtnScript } from '#kit/script/HelpBtnScript';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ColouredGlazeViewUI } from '#ui/dress/colouredGlaze/ColouredGlazeView';
import type { DressShopItemInfo } from '../../DressShopItemInfo';
import { shopClothes } from '../shop/shopClothes';

const STAR_SHOP_HELP = 169;
const order = Compare.start<DressShopItemInfo>(({ shopItemRef }) => ShopProxy.re.isItemUnlock(shopItemRef))
  .reverse()
  .then(({ typeRefId }) => typeRefId)
  .end();

/** Dye shop, which sells a few pieces of clothing. They change every day, and when the player refreshes them. */
export class ColouredGlazeView extends view(ColouredGlazeViewUI, eOpenRefId.colouredGlaze)<readonly [shopId: number]> {
  private current: DressShopItemInfo | null = null;

  protected override listens(): EventHandlers {
    const { ShopInfo, ShopRefresh, ShopPurchaseItem, ItemBc, PlayerBc, HourRefreshBc } = CmdCode;
    return {
      ...onAny([ItemBc, PlayerBc, ShopPurchaseItem], this.showDetail),
      [ShopInfo]: ({ shopId }) => {
        if (shopId === this.shopId) this.showGoods();
      },
      [ShopRefresh]: ({ shopId }) => {
        if (shopId !== this.shopId) return;
        this.showGoods();
        UIHelper.showTips(Language.p293);
      },
      [HourRefreshBc]: (hour: number) => {
        if (hour === 0) this.requestGoods();
      },
    };
  }

  private get shopId(): number {
    return this.args[0];
  }

  protected override onInitUI(): void {
    const { panel, shelf, btnBuy } = this.ui;
    panel.dressed = (clothes) => this.setFemaleBg(clothes);
    shelf.order = order;
    shelf.hasAllTab = true;
    shelf.chosen = (entry) => {
      this.current = entry;
      this.showDetail();
    };
    btnBuy.clickHandler = () => this.buy();
  }

  protected override updateUI(): void {
    const isStarShop = this.shopId === eShopId.buildingStarShop;
    this.setTitle(isStarShop ? Language.x92 : Language.x91);
    this.ui.btnTips.getScript(HelpBtnScript).sysId = isStarShop ? STAR_SHOP_HELP : eSystemType.colouredGlaze;
    showCurrencies(this.ui, ShopRefMgr.it.getShopRefById(this.shopId)?.consumeResources ?? []);
    this.requestGoods();
  }

  /** Requests today's goods, and turns off the badge that announces new goods. */
  private requestGoods(): void {
    void ShopProxy.re.requestShopInfo(this.shopId);
    void PlayerProxy.re.sendPlayerSaveTempData(TEMP_DATA_KEY.COLOURED_GLAZE_NEW, `${TimerUtils.getNowZeroPoint()}`);
  }

  private showGoods(): void {
    const { panel, shelf, boxBuy, boxRefresh } = this.ui;
    const goods = shopClothes(this.shopId);
    for (const part of [panel, boxBuy]) part.visible = goods.length > 0;
    shelf.visible = true;
    boxRefresh.setShop(this.shopId);
    shelf.show(goods);
  }

  private showDetail(): void {
    const { current, ui } = this;
    if (!current) return;
    ui.panel.show(current.clothing);
    ui.cost.show(current.cost ?? null);
    ui.btnBuy.gray = ItemProxy.re.getCount(current.refId) > 0;
    ui.shelf.redraw();
    ui.boxRefresh.update();
  }

  private buy(): void {
    const { current, ui } = this;
    if (!current) return;
    if (ItemProxy.re.getCount(current.refId) > 0) UIHelper.showTips(Language.y53);
    else pushView(ui.btnBuy, 'ColouredGlazeExchangeDialog', [this.shopId, current]);
  }
}
