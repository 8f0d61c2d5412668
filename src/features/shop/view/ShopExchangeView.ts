import type { List } from '#engine/ui/List';
import { CGuideUid } from '#framework/enums/guide';
import { eShopId, eShopShowType } from '#framework/enums/shops';
import { type Listens, on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { EmptyTip } from '#kit/list/EmptyTip';
import { CmdCode } from '#protocol/codes';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopExchangeViewUI } from '#ui/shopExchange/ShopExchangeView';
import { shopCtrl } from '../badges';
import { ShopProxy } from '../ShopProxy';
import { firstItem, ShopItemRefMgr, type ShopRef, ShopRefMgr } from '../ShopRefs';
import { showCounters, showShops } from './parts';
import { ShopExchangeLogic } from './ShopExchangeLogic';

/** Stands first wherever it is sold. */
const FIRST_GOODS = 29009;

/** The shops that exchange one thing for another. */
export class ShopExchangeView extends view(ShopExchangeViewUI)<
  readonly [shopId?: number, itemId?: number] | undefined
> {
  private shop: ShopRef | null = null;
  /** To be bought as soon as it is there. */
  private wanted: number | undefined;

  protected override listens(): Listens {
    return {
      ...on([CmdCode.ShopInfo, CmdCode.ShopPurchaseItem, CmdCode.ShopRefresh], this.showGoods),
      [CmdCode.ItemBc]: this.showMoney,
    };
  }

  protected override onInitUI(): void {
    for (const list of this.lists) list.visible = false;
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    const { uid77, uid119, uid120 } = CGuideUid;
    for (const id of [uid77, uid119]) this.setGuideUI(id, () => this.ui.listFixed.getCell(0));
    this.setGuideUI(uid120, this.ui.btnClose);
  }

  protected override updateUI(): void {
    const [shopId = eShopId.HundredGoodsShop, itemId] = this.args ?? [];
    this.wanted = itemId;
    showShops(this.ui.listTitle, {
      shops: ShopRefMgr.it.getExchange(1),
      shopId,
      badgeOf: (id) => shopCtrl.path(id),
      show: (shop) => this.select(shop),
    });
  }

  private get lists(): readonly List[] {
    return [this.ui.listRefresh, this.ui.listFixed, this.ui.listGift];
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

  private showGoods(): void {
    const { ui, shop } = this;
    if (!shop) return;
    const goods = ShopProxy.re.getShopExchangeVO(shop.id).getCmdShopItemVOs();
    const shown = this.listOf(shop);
    for (const list of this.lists) list.visible = list === shown;
    shown.array = goods.sort(shop.showType === eShopShowType.Package ? packOrder : pinned);
    EmptyTip.checkTip(goods.length === 0, Language.emptyShelves, shown.parent!);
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
    if (!wanted) return;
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
function packOrder(a: CmdShopItemVO, b: CmdShopItemVO): number {
  const place = ({ shopItemRefId, purchaseTimes }: CmdShopItemVO): number => {
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    if (!row || purchaseTimes >= row.amount) return 3;
    return row.price ? 2 : 1;
  };
  return place(a) - place(b);
}
