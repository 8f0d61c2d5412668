import type { List } from '#engine/ui/List';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { KFStallProxy } from '#features/trade/stall/KFStallProxy';
import { CGuideUid } from '#framework/enums/guide';
import { eShopId, eShopShowType, eShopType } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { EmptyTip } from '#kit/list/EmptyTip';
import { CmdCode } from '#protocol/codes';
import { CmdKfRankType, type CmdShopItemVO } from '#protocol/net';
import { ShopExchangeViewUI } from '#ui/shop/ShopExchangeView';
import { shopCtrl } from '../badges';
import { ShopProxy } from '../ShopProxy';
import { firstItemOfGoods, ShopItemRefMgr, type ShopRef, ShopRefMgr } from '../ShopRefs';
import { isSoldOut } from '../ShopRules';
import { showCurrencies, showShopTabs } from './parts';
import { ShopExchangeLogic } from './ShopExchangeLogic';

/** Id of the goods that are listed first in every shop that sells them. */
const FIRST_GOODS = 29009;

/** Pictures of the shopkeepers, by shop id. */
const KEEPERS: Readonly<Record<number, string>> = {
  [eShopId.TalentRandomShop]: 'ui/kit/peek/teahouse.png',
  [eShopId.TalentFixShop]: 'ui/kit/peek/scholar.png',
  [eShopType.GiftShop]: 'ui/kit/peek/friend.png',
};
const DEFAULT_KEEPER = 'ui/kit/peek/porter.png';

/** Main shop view, with a tab for each shop whose `isExchange` is 1. `ShopView` shows only shops of one type. */
export class ShopExchangeView extends view(ShopExchangeViewUI)<
  readonly [shopId?: number, itemId?: number] | undefined
> {
  private shop: ShopRef | null = null;
  /** Item whose purchase starts when the goods of its shop have loaded. */
  private wanted: { readonly shopId: number; readonly itemId: number } | null = null;

  protected override listens(): EventHandlers {
    const { ShopPurchaseItem, ShopRefresh, GetDynamicActivityInfo, RankInfo, KfStallRankInfo } = CmdCode;
    return {
      ...onAny([ShopPurchaseItem, ShopRefresh, GetDynamicActivityInfo, RankInfo, KfStallRankInfo], this.showGoods),
      ...onAny([CmdCode.ItemBc, CmdCode.PlayerBc], this.onPlayerChange),
      [CmdCode.ShopInfo]: ({ shopId }) => {
        this.showGoods();
        if (shopId === this.shop?.id) this.buyWanted(shopId);
      },
      // The server resets purchase limits at midnight.
      [CmdCode.HourRefreshBc]: (hour) => {
        if (hour === 0 && this.shop) void ShopProxy.re.renewShopInfo(this.shop.id);
      },
    };
  }

  protected override onInitUI(): void {
    for (const list of this.lists) list.visible = false;
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    const { uid77, uid119, uid120 } = CGuideUid;
    for (const id of [uid77, uid119]) this.setGuideUI(id, () => this.ui.listFixed.getCell(0)?.btnExchange);
    this.setGuideUI(uid120, this.ui.btnClose);
  }

  protected override updateUI(): void {
    const [shopId = eShopId.HundredGoodsShop, itemId] = this.args ?? [];
    this.wanted = itemId ? { shopId, itemId } : null;
    showShopTabs(this.ui.listTitle, {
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
    const { labDesc, imgDesc, imgKeeper, titleName } = this.ui;
    this.shop = shop;
    titleName.text = shop.name;
    labDesc.text = shop.desc;
    imgKeeper.skin = KEEPERS[shop.id] ?? DEFAULT_KEEPER;
    imgDesc.visible = shop.desc !== '';
    this.showMoney();
    // Replace the goods of the previous shop without waiting for the response, and scroll to the top.
    this.showGoods();
    for (const list of this.lists) list.scrollTo(0);
    for (const board of ShopProxy.re.getBoards(shop.id)) void requestRanking(board);
    void ShopProxy.re.requestShopInfo(shop.id);
  }

  /** Updates the prices and conditions of the goods when the player's money, level or VIP level has changed. */
  private onPlayerChange(): void {
    this.showMoney();
    for (const list of this.lists) if (list.visible) list.refresh();
    this.ui.boxRefresh.update();
  }

  private showMoney(): void {
    showCurrencies(this.ui, [...(this.shop?.consumeResources ?? []), 0, 0, 0]);
  }

  private showGoods(): void {
    const { ui, shop } = this;
    if (!shop) return;
    const stock = ShopProxy.re.getShopExchangeVO(shop.id);
    const goods = stock.getCmdShopItemVOs();
    const shown = this.listOf(shop);
    for (const list of this.lists) list.visible = list === shown;
    shown.array = goods.sort(isPack(shop) ? packOrder : pinned);
    // Don't call the shop empty before its goods have loaded: a response with a ranking also updates this list.
    EmptyTip.checkTip(stock.isKnown && goods.length === 0, Language.emptyShelves, shown.parent!);
    ui.boxRefresh.setShop(shop.id);
  }

  private listOf(shop: ShopRef): List {
    const { listRefresh, listFixed, listGift } = this.ui;
    if (isPack(shop)) return listGift;
    const { id, showType } = shop;
    return showType === eShopShowType.Square && id !== eShopId.ManorShop ? listRefresh : listFixed;
  }

  /** Starts the purchase of the item for which the shop was opened. Does nothing if the item isn't on sale now. */
  private buyWanted(shopId: number): void {
    const { wanted } = this;
    if (wanted?.shopId !== shopId) return;
    this.wanted = null;
    const row = ShopProxy.re
      .getShopExchangeVO(shopId)
      .getItems()
      .flatMap(({ shopItemRefId, purchaseTimes }) => {
        const one = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
        return one && !isSoldOut(one, purchaseTimes) ? one : [];
      })
      .find((one) => firstItemOfGoods(one)?.itemRefId === wanted.itemId);
    if (row && !isPack(this.shop)) new ShopExchangeLogic().clickBtnExchange(row);
  }
}

/** Loads a ranking. Rankings of the night market cover several servers, and need another request. */
const requestRanking = (board: number): Promise<unknown> =>
  board in CmdKfRankType ? KFStallProxy.re.sendKFStallRankInfo(board) : RankProxy.re.sendRankInfo(board);

const isPack = (shop: ShopRef | null): boolean => shop?.showType === eShopShowType.Package;

const pinned = (a: CmdShopItemVO, b: CmdShopItemVO): number =>
  Number(b.shopItemRefId === FIRST_GOODS) - Number(a.shopItemRefId === FIRST_GOODS);

/** Compares packs: free ones first, sold-out ones last. */
function packOrder(a: CmdShopItemVO, b: CmdShopItemVO): number {
  const place = ({ shopItemRefId, purchaseTimes }: CmdShopItemVO): number => {
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    if (!row || isSoldOut(row, purchaseTimes)) return 3;
    return row.price ? 2 : 1;
  };
  return place(a) - place(b);
}
