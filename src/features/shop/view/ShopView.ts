import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eShopId, eShopRefreshType, eShopShowType } from '#framework/enums/shops';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Global } from '#framework/util/Global';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { HelpBtnScript } from '#kit/script/HelpBtnScript';
import { CmdCode } from '#protocol/codes';
import type { CmdShopInfoRspMsg, CmdShopItemVO, CmdShopPurchaseItemRspMsg } from '#protocol/net';
import { ShopViewUI } from '#ui/shop/ShopView';
import { MakeMoneyView } from '../../makeMoney/view/MakeMoneyView';
import { ShopProxy } from '../ShopProxy';
import { firstItem, ShopItemRefMgr, type ShopRef, ShopRefMgr } from '../ShopRefs';
import { compareKeys, fixedOrder } from '../ShopRules';
import type { GoodsCell } from './item/offer';
import { ShopPackageItem } from './item/ShopPackageItem';
import { ShopSingleItem } from './item/ShopSingleItem';
import { ShopSquareItem } from './item/ShopSquareItem';
import { addNewMark, bindTabs, showCounters } from './parts';

export type ShopArgs = readonly [shopType: number, shopId?: number | null, from?: string, rpPathPrefix?: string];

const { GOLD_SURFACE, SILVER_SURFACE } = eCURRENCY_INITIAL_TYPE;
const MONEY_CARDS: readonly (number | undefined)[] = [GOLD_SURFACE, SILVER_SURFACE];
const SCROLL_AFTER = 500;

/** All shops of one type. */
export class ShopView extends BaseMediator<ShopViewUI, ShopArgs> {
  static override readonly NAME: string = 'ShopView';
  private shopId = 0;
  private goods: readonly CmdShopItemVO[] = [];
  private hasScrolled = false;

  override init(): void {
    this.setViewComponent(new ShopViewUI());
  }

  protected override listens(): Listens {
    return {
      [CmdCode.ItemBc]: () => this.ui.boxRefresh.update(),
      [CmdCode.ShopInfo]: this.onGoods,
      [CmdCode.ShopRefresh]: this.onGoods,
      [CmdCode.ShopPurchaseItem]: this.onBought,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.fitItemsTopHeight.push(ui.boxFit);
    ui.listSquare.renderHandler = showGoods;
    ui.listItem.renderHandler = showGoods;
    const shops = ShopProxy.re.getShopRefs(this.args[0]);
    const first = Math.max(
      0,
      shops.findIndex(({ id }) => id === this.args[1]),
    );
    bindTabs(ui.tab, shops, (shop) => this.showShop(shop));
    for (const [index, { id }] of shops.entries()) {
      RPMgr.setNode(ui.tab.items[index], ShopProxy.re.getShopLabelRPPath(id, this.getRPPathPrefix()));
    }
    const { TalentRandomShop } = eShopId;
    if (shops[first]?.id === TalentRandomShop && ShopProxy.re.checkHasNewMark(TalentRandomShop)) addNewMark(ui.tab);
    ui.tab.selectedIndex = first;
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

  private get shop(): ShopRef {
    return ShopRefMgr.it.getShopRefById(this.shopId)!;
  }

  private get list(): List {
    return this.shop.showType === eShopShowType.Square ? this.ui.listSquare : this.ui.listItem;
  }

  private showShop({ id, name, systemDescId, consumeResources }: ShopRef): void {
    const { ui } = this;
    this.shopId = id;
    ui.titleName.text = name;
    ui.btnTips.getScript(HelpBtnScript)!.sysId = systemDescId;
    ui.boxRefresh.visible = false;
    showCounters(ui, consumeResources);
    void ShopProxy.re.requestShopInfo(id);
  }

  private onGoods({ shopId, item }: CmdShopInfoRspMsg): void {
    if (shopId !== this.shopId) return;
    this.goods = this.inOrder(item);
    this.fill();
    this.ui.boxRefresh.setShop(shopId);
    if (this.args[2] === MakeMoneyView.NAME) clock.once(SCROLL_AFTER, this, this.scrollToMoney);
  }

  private onBought({ shopId, item }: CmdShopPurchaseItemRspMsg): void {
    if (shopId !== this.shopId || !item) return;
    this.goods = this.goods.map((goods) => (goods.shopItemRefId === item.shopItemRefId ? item : goods));
    this.list.array = this.goods;
  }

  private inOrder(items: readonly CmdShopItemVO[]): readonly CmdShopItemVO[] {
    const { type, fixedRefId } = this.shop;
    if (type === eShopRefreshType.Random) {
      const pinned = items.findLast(({ shopItemRefId }) => shopItemRefId === fixedRefId);
      return pinned ? [pinned, ...items.filter((item) => item !== pinned)] : items;
    }
    if (type !== eShopRefreshType.Fix) return items;
    const place = ({ shopItemRefId, purchaseTimes }: CmdShopItemVO): readonly number[] => {
      const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
      return row ? fixedOrder(row, purchaseTimes) : [];
    };
    return [...items].sort((a, b) => compareKeys(place(a), place(b)));
  }

  /** New cells come in one after the other; while a guide points at them, they stay. */
  private fill(): void {
    const { ui, list } = this;
    const { showType } = this.shop;
    ui.listSquare.visible = list === ui.listSquare;
    ui.listItem.visible = list === ui.listItem;
    if (list === ui.listItem) list.itemRender = showType === eShopShowType.Package ? ShopPackageItem : ShopSingleItem;
    else if (!list.itemRender || !(Global.isTaskGuide || Global.isFunGuide))
      list.itemRender = () => new ShopSquareItem();
    list.array = this.goods;
  }

  private scrollToMoney(): void {
    if (this.hasScrolled) return;
    this.hasScrolled = true;
    const index = this.goods.findIndex(({ shopItemRefId }) => {
      const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
      return !!row && MONEY_CARDS.includes(firstItem(row)?.itemRefId);
    });
    if (index >= 0) this.ui.listItem.tweenTo(index);
  }
}

function showGoods(cell: GoodsCell, index: number): void {
  cell.enter(index);
}
