import { RPMgr } from '#data/redpoint/RPMgr';
import type { List } from '#engine/ui/List';
import { eShopId, eShopShowType } from '#framework/enums/shops';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { CmdCode } from '#protocol/codes';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopExchangeViewUI } from '#ui/shopExchange/ShopExchangeView';
import { shopCtrl } from '../badges';
import { ShopExchangeLogic } from '../ShopExchangeLogic';
import { ShopProxy } from '../ShopProxy';
import { firstItem, ShopItemRefMgr, type ShopRef, ShopRefMgr } from '../ShopRefs';
import { bindTabs, showCounters } from './parts';

/** Stands first wherever it is sold. */
const FIRST_GOODS = 29009;

/** The shops that exchange one thing for another. */
export class ShopExchangeView extends BaseMediator<
  ShopExchangeViewUI,
  readonly [shopId?: number, itemId?: number] | undefined
> {
  static override readonly NAME: string = 'ShopExchangeView';
  private shop: ShopRef | null = null;
  /** To be bought as soon as it is there. */
  private wanted: number | undefined;

  override init(): void {
    this.setViewComponent(new ShopExchangeViewUI());
  }

  protected override listens(): Listens {
    return {
      [CmdCode.ShopInfo]: this.refresh,
      [CmdCode.ShopPurchaseItem]: this.refresh,
      [CmdCode.ShopRefresh]: this.refresh,
      [CmdCode.ItemBc]: this.showMoney,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.fitItemsTopHeight.push(ui.boxTop);
    for (const list of [ui.listRefresh, ui.listFixed, ui.listGift]) list.visible = false;
    this.open();
  }

  override onReopen(): void {
    this.open();
  }

  private open(): void {
    const { listTitle } = this.ui;
    const shops = ShopRefMgr.it.getExchange(1);
    const [shopId = eShopId.HundredGoodsShop, itemId] = this.args ?? [];
    this.wanted = itemId;
    bindTabs(listTitle, shops, (shop) => this.select(shop));
    for (const [index, { id }] of shops.entries()) {
      RPMgr.removeNode(shopCtrl.tabPath(id));
      RPMgr.setNode(listTitle.items[index], shopCtrl.tabPath(id));
    }
    listTitle.selectedIndex = -1;
    listTitle.selectedIndex = Math.max(
      0,
      shops.findIndex(({ id }) => id === shopId),
    );
  }

  private select(shop: ShopRef): void {
    const { labDesc, imgDesc, titleName } = this.ui;
    this.shop = shop;
    titleName.text = shop.name;
    labDesc.text = shop.desc;
    imgDesc.visible = shop.desc !== '';
    this.showMoney();
    void ShopProxy.re.requestShopInfo(shop.id);
  }

  private showMoney(): void {
    showCounters(this.ui, [...(this.shop?.consumeResources ?? []), 0, 0, 0]);
  }

  private refresh(): void {
    const { ui, shop } = this;
    if (!shop) return;
    const goods = ShopProxy.re.getShopExchangeVO(shop.id).getCmdShopItemVOs();
    const shown = this.listOf(shop);
    for (const list of [ui.listRefresh, ui.listFixed, ui.listGift]) list.visible = list === shown;
    shown.array = shop.showType === eShopShowType.Package ? packsInOrder(goods) : goods.sort(pinned);
    ui.boxRefresh.setShop(shop.id);
    this.buyWanted(goods);
  }

  private listOf({ id, showType }: ShopRef): List {
    const { listRefresh, listFixed, listGift } = this.ui;
    if (showType === eShopShowType.Package) return listGift;
    return showType === eShopShowType.Square && id !== eShopId.ManorShop ? listRefresh : listFixed;
  }

  private buyWanted(goods: readonly CmdShopItemVO[]): void {
    const { wanted } = this;
    if (!wanted || goods.length === 0) return;
    const rows = goods.map(({ shopItemRefId }) => ShopItemRefMgr.it.getShopItemRefById(shopItemRefId));
    const row = rows.find((one) => one && firstItem(one)?.itemRefId === wanted);
    if (!row) return;
    this.wanted = undefined;
    new ShopExchangeLogic().clickBtnExchange(row);
  }
}

const pinned = (a: CmdShopItemVO, b: CmdShopItemVO): number =>
  Number(b.shopItemRefId === FIRST_GOODS) - Number(a.shopItemRefId === FIRST_GOODS);

/** What is free first, what is sold out last. */
function packsInOrder(goods: CmdShopItemVO[]): CmdShopItemVO[] {
  const place = ({ shopItemRefId, purchaseTimes }: CmdShopItemVO): number => {
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    if (!row || purchaseTimes >= row.amount) return 3;
    return row.price ? 2 : 1;
  };
  return goods.sort((a, b) => place(a) - place(b));
}
