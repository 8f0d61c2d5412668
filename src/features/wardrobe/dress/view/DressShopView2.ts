import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopRefMgr } from '#features/goods/shop/ShopRefs';
import { buy, warnIfLocked } from '#features/goods/shop/view/ShopExchangeLogic';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { Compare } from '#framework/util/Compare';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { confirmCost } from '#kit/view/ask';
import { setBuyButtonSkin } from '#kit/view/setBuyButtonSkin';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { DressShopView2UI } from '#ui/dress/DressShopView2';
import { DressProxy } from '../DressProxy';
import type { DressShopItemInfo } from '../DressShopItemInfo';
import { DressUtil } from '../DressUtil';
import { canBuyWithWishCard } from './item/DressShopClothItem2';
import { shopClothes } from './shop/shopClothes';

type Args = readonly [shopId: number, from?: string, piece?: number];

const { SOULMATE_HONEY_CLUB, WISH_CARD } = eCURRENCY_INITIAL_TYPE;
/** Second currency that a shop shows next to the player's diamonds, by shop id. */
const SHOP_CURRENCIES: Readonly<Record<number, number>> = {
  [eShopId.soulmateShop]: SOULMATE_HONEY_CLUB,
  [eShopId.WishTreeShop]: WISH_CARD,
};
const order = Compare.start<DressShopItemInfo>(({ refId }) => DressProxy.re.checkIsNewClothes(refId))
  .reverse()
  .then(({ shopItemRef }) => ShopProxy.re.isItemUnlock(shopItemRef))
  .reverse()
  .then(({ refId }) => ItemProxy.re.getCount(refId) > 0)
  .reverse()
  .then(({ refId }) => ItemRefMgr.it.getItemRef(refId)?.order ?? 0)
  .reverse()
  .then(({ typeRefId }) => typeRefId)
  .then(({ refId }) => refId)
  .reverse()
  .end();

/** Space for the search button next to the tabs, in pixels. */
const SEARCH_BUTTON_SPACE = 134;

/** Clothes shop, with a figure that wears the selected piece. */
export class DressShopView2 extends view(DressShopView2UI, eOpenRefId.dressShop)<Args> {
  private goods: readonly DressShopItemInfo[] = [];
  private current: DressShopItemInfo | null = null;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.ItemBc]: () => {
        AppFacade.it.eventAll(NotifyName.DRESS_MAIN_VIEW_UPDATE_LIST);
        this.showDetail();
      },
      [CmdCode.ShopInfo]: ({ shopId }) => {
        if (shopId === this.shopId) this.showGoods();
      },
      [CmdCode.ShopPurchaseItem]: this.showDetail,
    };
  }

  private get shopId(): number {
    return this.args[0];
  }

  protected override onInitUI(): void {
    const { panel, shelf, btnBuy, btnSearch } = this.ui;
    panel.dressed = (clothes) => this.setFemaleBg(clothes);
    shelf.order = order;
    shelf.listType.right = SEARCH_BUTTON_SPACE;
    shelf.chosen = (entry) => {
      this.current = entry;
      this.showDetail();
    };
    btnBuy.clickHandler = () => this.buy();
    btnSearch.clickHandler = () => this.search();
  }

  protected override updateUI(): void {
    const { shopId, ui } = this;
    this.setTitle(ShopRefMgr.it.getShopRefById(shopId)?.name ?? '');
    ui.viewRes1.dataSource = SHOP_CURRENCIES[shopId] ?? 0;
    ui.viewSearchResult.hide();
    // Forget the selected piece: the view may have been reopened for another shop or another piece.
    this.current = null;
    void ShopProxy.re.requestShopInfo(shopId);
  }

  private showGoods(): void {
    const { panel, shelf, boxBuy, viewSearchResult } = this.ui;
    this.goods = shopClothes(this.shopId);
    for (const part of [panel, boxBuy]) part.visible = this.goods.length > 0;
    shelf.visible = true;
    viewSearchResult.hide();
    // Keep the selected piece when the goods are refreshed.
    shelf.show(this.goods, this.current?.refId ?? this.args[2]);
  }

  private showDetail(): void {
    const { current, ui } = this;
    if (!current) return;
    ui.panel.show(current.clothing);
    ui.cost.show(current.cost ?? null);
    setBuyButtonSkin(ui.btnBuy, current.cost);
    RPMgr.setIcon(this.shopId === eShopId.WishTreeShop && canBuyWithWishCard(current), ui.btnBuy);
    ui.shelf.redraw();
  }

  private buy(): void {
    const { current, ui } = this;
    if (!current || warnIfLocked(current.shopItemRef)) return;
    const pay = (): void => void this.confirmPurchase(current);
    if (ItemProxy.re.getCount(current.refId) === 0) pay();
    else pushView(ui.btnBuy, 'DressConfirmBuyClothesView', [pay, DressShopView2.NAME, current.shopItemId]);
  }

  private async confirmPurchase({ shopItemRef, name }: DressShopItemInfo): Promise<void> {
    const question = StringUtil.format(Language.buyThis, name);
    if (await confirmCost(ItemUtils.design2itemList(shopItemRef.price), question)) buy(this.ui.btnBuy, shopItemRef);
  }

  private search(): void {
    const { shelf, viewSearchResult } = this.ui;
    DressUtil.openDressSearchView((labels, results) => {
      const found = new Set(results.map(({ refId }) => refId));
      viewSearchResult.setData(labels.join(' '), () => shelf.show(this.goods));
      shelf.show(
        this.goods,
        0,
        this.goods.filter(({ refId }) => found.has(refId)),
      );
    }, this.goods);
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.CLOSE_MANORVIEW_FUNCTION_CLOSE);
  }
}
