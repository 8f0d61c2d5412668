import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eShopId, eShopRefreshType, eShopShowType } from '#framework/enums/shops';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { view } from '#framework/view/view';
import { EmptyTip } from '#kit/list/EmptyTip';
import { HelpBtnScript } from '#kit/script/HelpBtnScript';
import { CmdCode } from '#protocol/codes';
import type { CmdShopInfoRspMsg, CmdShopItemVO, CmdShopPurchaseItemRspMsg } from '#protocol/net';
import { ShopViewUI } from '#ui/shop/ShopView';
import { ShopProxy } from '../ShopProxy';
import { firstItemOfGoods, ShopItemRefMgr, type ShopRef } from '../ShopRefs';
import { compareSortKeys, fixedGoodsSortKey } from '../ShopRules';
import { enter, type GoodsCell } from './item/offer';
import { ShopPackageItem } from './item/ShopPackageItem';
import { ShopSingleItem } from './item/ShopSingleItem';
import { ShopSquareItem } from './item/ShopSquareItem';
import { markFirstTabAsNew, showCurrencies, showShopTabs } from './parts';

export type ShopArgs = readonly [shopType: number, shopId?: number | null, from?: string, rpPathPrefix?: string];

const { GOLD_SURFACE, SILVER_SURFACE } = eCURRENCY_INITIAL_TYPE;
const MONEY_CARDS: readonly (number | undefined)[] = [GOLD_SURFACE, SILVER_SURFACE];
const SCROLL_AFTER = 500;

/** View of all shops of one type, with a tab for each. */
export class ShopView extends view(ShopViewUI)<ShopArgs> {
  private shop!: ShopRef;
  private hasScrolled = false;

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.ShopInfo, CmdCode.ShopRefresh], this.onGoods),
      [CmdCode.ShopPurchaseItem]: this.onBought,
      // Update the prices and conditions of the goods: the player's money, level or VIP level has changed.
      ...onAny([CmdCode.ItemBc, CmdCode.PlayerBc], () => {
        this.ui.boxRefresh.update();
        this.list.refresh();
      }),
      // The server resets purchase limits at midnight.
      [CmdCode.HourRefreshBc]: (hour) => {
        if (hour === 0) void ShopProxy.re.renewShopInfo(this.shop.id);
      },
    };
  }

  protected override onInitUI(): void {
    const { listSquare, listItem } = this.ui;
    listSquare.renderHandler = enter;
    listItem.renderHandler = enter;
  }

  protected override updateUI(): void {
    const { tab } = this.ui;
    const [shopType, shopId] = this.args;
    showShopTabs(tab, {
      shops: ShopProxy.re.getShopRefs(shopType),
      shopId,
      badgeOf: (id) => ShopProxy.re.getShopLabelRPPath(id, this.getRPPathPrefix()),
      show: (shop) => this.showShop(shop),
    });
    const { TalentRandomShop } = eShopId;
    if (this.shop.id === TalentRandomShop && ShopProxy.re.checkHasNewMark(TalentRandomShop)) markFirstTabAsNew(tab);
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.CLOSE_MANORVIEW_FUNCTION_CLOSE);
  }

  getRPPathPrefix(): string {
    return this.args[3] ?? '';
  }

  getShopItemByIndex(index: number): Node | null {
    return this.list.getCell(index);
  }

  getShopLabelItemByIndex(index: number): Node | null {
    return this.ui.tab.items[index] ?? null;
  }

  getShopItemBuyByIndex(index: number): Node | null {
    return (this.list.getCell(index) as GoodsCell | null)?.btnBuy ?? null;
  }

  private get list(): List {
    return this.shop.showType === eShopShowType.Square ? this.ui.listSquare : this.ui.listItem;
  }

  private showShop(shop: ShopRef): void {
    const { ui } = this;
    this.shop = shop;
    ui.titleName.text = shop.name;
    ui.btnTips.getScript(HelpBtnScript).sysId = shop.systemDescId;
    ui.boxRefresh.visible = false;
    for (const list of [ui.listSquare, ui.listItem]) {
      list.array = [];
      list.scrollTo(0);
    }
    showCurrencies(ui, shop.consumeResources);
    void ShopProxy.re.requestShopInfo(shop.id);
  }

  private onGoods({ shopId, item }: Pick<CmdShopInfoRspMsg, 'shopId' | 'item'>): void {
    if (shopId !== this.shop.id) return;
    this.fill(inOrder(this.shop, item));
    this.ui.boxRefresh.setShop(shopId);
    if (this.args[2] === 'MakeMoneyView') clock.once(SCROLL_AFTER, this, this.scrollToMoney);
  }

  /** Updates purchased goods without moving them in the list. The list is sorted again when the shop is reloaded. */
  private onBought({ shopId, item }: CmdShopPurchaseItemRspMsg): void {
    if (shopId !== this.shop.id || !item) return;
    const { list } = this;
    list.array = list.array.map((goods) => (goods.shopItemRefId === item.shopItemRefId ? item : goods));
  }

  /** Shows the goods. Recreates square cells to replay their animation, except in tutorials, which point at cells. */
  private fill(goods: readonly CmdShopItemVO[]): void {
    const { ui, list } = this;
    const { showType } = this.shop;
    ui.listSquare.visible = list === ui.listSquare;
    ui.listItem.visible = list === ui.listItem;
    if (list === ui.listItem) list.itemRender = showType === eShopShowType.Package ? ShopPackageItem : ShopSingleItem;
    else if (!list.itemRender || !(Global.isTaskGuide || Global.isFunGuide))
      list.itemRender = () => new ShopSquareItem();
    list.array = goods;
    EmptyTip.checkTip(goods.length === 0, Language.emptyShelves, list.parent!);
  }

  private scrollToMoney(): void {
    if (this.hasScrolled) return;
    this.hasScrolled = true;
    const { listItem } = this.ui;
    const index = listItem.array.findIndex(({ shopItemRefId }) => {
      const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
      return !!row && MONEY_CARDS.includes(firstItemOfGoods(row)?.itemRefId);
    });
    if (index >= 0) listItem.tweenTo(index);
  }
}

function inOrder({ type, fixedRefId }: ShopRef, items: readonly CmdShopItemVO[]): readonly CmdShopItemVO[] {
  if (type === eShopRefreshType.Random) {
    const pinned = items.findLast(({ shopItemRefId }) => shopItemRefId === fixedRefId);
    return pinned ? [pinned, ...items.filter((item) => item !== pinned)] : items;
  }
  if (type !== eShopRefreshType.Fix) return items;
  const place = ({ shopItemRefId, purchaseTimes }: CmdShopItemVO): readonly number[] => {
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    return row ? fixedGoodsSortKey(row, purchaseTimes) : [];
  };
  return [...items].sort((a, b) => compareSortKeys(place(a), place(b)));
}
