import { RPMgr } from '#data/redpoint/RPMgr';
import { DressShelfUI } from '#ui/dress/shop/DressShelf';
import { DressProxy } from '../../DressProxy';
import type { ClothingParentType } from '../../DressRefs';
import type { DressShopItemInfo } from '../../DressShopItemInfo';
import { canBuyWithWishCard } from '../item/DressShopClothItem2';
import { ALL_TYPES, type DressShopClothTypeItem } from '../item/DressShopClothTypeItem';
import { clothingKindOf, NO_FILTER, showSubTypes } from '../subTypes';

type Entry = DressShopItemInfo;

/** List cells read `DressProxy.viewType` to find out which view they are in. This value stands for a shop. */
const SHOP_VIEW_TYPE = 'DressShopView2';

/** Goods of a clothes shop, with tabs for types and sub types. */
export class DressShelf extends DressShelfUI {
  /** Called when a piece is selected, by the player or automatically. */
  chosen: (entry: Entry) => void = () => {};
  order: (a: Entry, b: Entry) => number = () => 0;
  /** Adds a tab for all types of clothes. Tabs then select their first piece, not the last selected one. */
  hasAllTab = false;
  private goods: readonly Entry[] = [];
  private shown: readonly Entry[] = [];
  /** Id of the last selected piece, by type of clothes. */
  private readonly lastSelected = new Map<number, number>();

  constructor() {
    super();
    const { listType, listSubType, list } = this;
    for (const one of [listType, listSubType, list]) one.selectEnable = true;
    listType.renderHandler = (cell: DressShopClothTypeItem) => {
      const calls = this.goods.some((entry) => clothingKindOf(entry) === cell.getId() && canBuyWithWishCard(entry));
      RPMgr.setIcon(calls, cell);
    };
    listType.selectHandler = (index: number) => index >= 0 && this.showType();
    listSubType.selectHandler = (index: number) => index >= 0 && this.showGoods();
    list.selectHandler = () => this.choose();
  }

  /**
   * Shows the shop's goods. `wanted` is the id of the piece to select first. `shown` limits the list to the results of
   * a search.
   */
  show(goods: readonly Entry[], wanted = 0, shown = goods): void {
    this.goods = goods;
    this.shown = shown;
    const kinds = new Set(goods.map(clothingKindOf));
    const types = DressProxy.re.getTypeList().filter(({ refId }) => kinds.has(refId));
    const isFull = (type: ClothingParentType): boolean => shown.some((entry) => clothingKindOf(entry) === type.refId);
    const wantedType = goods.find(({ refId }) => refId === wanted);
    if (wantedType) this.lastSelected.set(clothingKindOf(wantedType), wanted);
    const first = types.findIndex((type) => (wantedType ? type.refId === clothingKindOf(wantedType) : isFull(type)));
    this.listType.array = this.hasAllTab ? [ALL_TYPES, ...types] : types;
    this.listType.selectedIndex = -1;
    this.listType.selectedIndex = this.hasAllTab ? 0 : Math.max(0, first);
  }

  /** Refreshes the cells after a purchase or a change of the player's money. */
  redraw(): void {
    this.listType.refresh();
    this.list.refresh();
  }

  private get kind(): number {
    return (this.listType.selectedItem as ClothingParentType | null)?.refId ?? NO_FILTER;
  }

  private get ofKind(): readonly Entry[] {
    const { kind } = this;
    return kind === NO_FILTER ? this.shown : this.shown.filter((entry) => clothingKindOf(entry) === kind);
  }

  private showType(): void {
    showSubTypes(this.listSubType, this.kind, this.ofKind);
  }

  private showGoods(): void {
    const { list } = this;
    const type = (this.listSubType.selectedItem as number | null) ?? NO_FILTER;
    const entries = this.ofKind.filter(({ typeRefId }) => type === NO_FILTER || typeRefId === type).sort(this.order);
    const last = this.hasAllTab ? 0 : this.lastSelected.get(this.kind);
    DressProxy.re.viewType = SHOP_VIEW_TYPE;
    list.selectedIndex = -1;
    list.array = entries;
    if (entries.length === 0) return;
    const index = entries.findIndex(({ refId }) => refId === last);
    list.selectedIndex = Math.max(0, index);
    list.scrollTo(list.selectedIndex);
  }

  private choose(): void {
    const entry = this.list.selectedItem as Entry | null;
    if (!entry) return;
    this.lastSelected.set(clothingKindOf(entry), entry.refId);
    this.chosen(entry);
  }

  protected override onDestroy(): void {
    super.onDestroy();
    if (DressProxy.re.viewType === SHOP_VIEW_TYPE) DressProxy.re.viewType = '';
  }
}
