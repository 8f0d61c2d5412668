import { RPMgr } from '#data/redpoint/RPMgr';
import { DressShelfUI } from '#ui/dress/shop/DressShelf';
import { DressProxy } from '../../DressProxy';
import type { ParentType } from '../../DressRefs';
import type { DressShopItemInfo } from '../../DressShopItemInfo';
import { callsForWishCard } from '../item/DressShopClothItem2';
import { ALL_TYPES, type DressShopClothTypeItem } from '../item/DressShopClothTypeItem';
import { ALL, kindOf, offerSubTypes } from '../subTypes';

type Entry = DressShopItemInfo;

/** Value of `DressProxy.viewType` for cells in a shop. */
const SHOP = 'DressShopView2';

/** Goods of a clothes shop, with tabs for types and sub types. */
export class DressShelf extends DressShelfUI {
  /** Called when a piece is selected, by the player or automatically. */
  chosen: (entry: Entry) => void = () => {};
  order: (a: Entry, b: Entry) => number = () => 0;
  /** Adds a tab for all types. Every tab then starts with its first piece, not with the last selected one. */
  hasAllTab = false;
  private goods: readonly Entry[] = [];
  private shown: readonly Entry[] = [];
  /** Last selected piece of each type. */
  private readonly last = new Map<number, number>();

  constructor() {
    super();
    const { listType, listSubType, list } = this;
    for (const one of [listType, listSubType, list]) one.selectEnable = true;
    listType.renderHandler = (cell: DressShopClothTypeItem) => {
      const calls = this.goods.some((entry) => kindOf(entry) === cell.getId() && callsForWishCard(entry));
      RPMgr.setIcon(calls, cell);
    };
    listType.selectHandler = (index: number) => index >= 0 && this.showType();
    listSubType.selectHandler = (index: number) => index >= 0 && this.showGoods();
    list.selectHandler = () => this.choose();
  }

  /** Shows the shop's goods, or only those that a search found, `shown`. `wanted` is the piece to select first. */
  show(goods: readonly Entry[], wanted = 0, shown = goods): void {
    this.goods = goods;
    this.shown = shown;
    const kinds = new Set(goods.map(kindOf));
    const types = DressProxy.re.getTypeList().filter(({ refId }) => kinds.has(refId));
    const isFull = (type: ParentType): boolean => shown.some((entry) => kindOf(entry) === type.refId);
    const wantedType = goods.find(({ refId }) => refId === wanted);
    if (wantedType) this.last.set(kindOf(wantedType), wanted);
    const first = types.findIndex((type) => (wantedType ? type.refId === kindOf(wantedType) : isFull(type)));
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
    return (this.listType.selectedItem as ParentType | null)?.refId ?? ALL;
  }

  private get ofKind(): readonly Entry[] {
    const { kind } = this;
    return kind === ALL ? this.shown : this.shown.filter((entry) => kindOf(entry) === kind);
  }

  private showType(): void {
    offerSubTypes(this.listSubType, this.kind, this.ofKind);
  }

  private showGoods(): void {
    const { list } = this;
    const type = (this.listSubType.selectedItem as number | null) ?? ALL;
    const entries = this.ofKind.filter(({ typeRefId }) => type === ALL || typeRefId === type).sort(this.order);
    const last = this.hasAllTab ? 0 : this.last.get(this.kind);
    DressProxy.re.viewType = SHOP;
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
    this.last.set(kindOf(entry), entry.refId);
    this.chosen(entry);
  }

  protected override onDestroy(): void {
    super.onDestroy();
    if (DressProxy.re.viewType === SHOP) DressProxy.re.viewType = '';
  }
}
