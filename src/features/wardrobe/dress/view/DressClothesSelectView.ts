import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { eShopId } from '#framework/enums/shops';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { CmdCode } from '#protocol/codes';
import { DressClothesSelectViewUI } from '#ui/dress/DressClothesSelectView';
import { DressProxy } from '../DressProxy';
import { ClothingRefMgr, type Piece, type Suit } from '../DressRefs';
import type { DressClothesSelectItem } from './item/DressClothesSelectItem';
import { isSuit } from './item/DressClothesSelectItem';
import type { DressClothesSelectSubTypeItem } from './item/DressClothesSelectSubTypeItem';

const SLIDE_MS = 220;

/** Tray at the bottom of the dressing room, from which the player chooses clothes. */
export class DressClothesSelectView extends DressClothesSelectViewUI {
  /** Called when the player taps a piece or a suit, with the piece or with all pieces of the suit. */
  selected: (pieces: readonly number[]) => void = () => {};
  /**
   * Called when the tray shows other clothes, so that the view can zoom in on them. `subType` is 0 if the tray shows
   * several sub types, and undefined when the tray closes.
   */
  looked: (subType?: number) => void = () => {};
  private worn: readonly number[] = [];
  private showsBest = false;
  private subType = 0;

  constructor() {
    super();
    this.listClothes.renderHandler = (cell: DressClothesSelectItem, index: number) => this.showCell(cell, index);
    this.listSubType.renderHandler = ({ imgNew }: DressClothesSelectSubTypeItem, index: number) => {
      const type = this.listSubType.getItem(index)?.refId ?? 0;
      imgNew.visible = DressProxy.re
        .getMyClothesBySubType(type)
        .some((row) => DressProxy.re.checkIsNewClothes(row.refId));
    };
    this.listSubType.tapHandler = (_item, _cell, index) => this.showSubType(index);
    this.btnFill.visible = !gameHooks.hideRecharge();
    this.btnFill.clickHandler = () => ShopProxy.re.openShopViewById(eShopId.ClothesShop, this.btnFill);
    AppFacade.it.listen(this, {
      ...onAny([CmdCode.ItemBc, CmdCode.ClickNewClothing, NotifyName.DRESS_SUIT_ON_REFRESH], () => this.refresh()),
      [NotifyName.DRESS_CLICK_CLOTH_ITEM]: (row: Piece | Suit) =>
        this.selected(isSuit(row) ? row.clothingRefIds : [row.refId]),
    });
    this.visible = false;
  }

  get isOpen(): boolean {
    return this.visible;
  }

  /** Ids of the clothes that the figure wears. The tray marks these clothes. */
  set clothes(worn: readonly number[]) {
    this.worn = worn;
    this.refresh();
  }

  /**
   * Shows the player's clothes of a type. Selects the sub type of a worn piece, if there is one. `showsBest` marks the
   * best pieces for the current contest.
   */
  showType(parentType: number, showsBest: boolean): void {
    this.showsBest = showsBest;
    this.listSubType.visible = true;
    const types = DressProxy.re.getSubTypeList(parentType);
    this.listSubType.array = types;
    this.open();
    const worn = new Set(this.worn.map((piece) => ClothingRefMgr.it.rowOf(piece)?.typeRefId));
    const first = types.findIndex(({ refId }) => worn.has(refId));
    const owned = types.findIndex(({ refId }) => DressProxy.re.getMyClothesBySubType(refId).length > 0);
    this.showSubType(Math.max(0, first >= 0 ? first : owned));
  }

  showSuits(): void {
    this.showFound(DressProxy.re.getMySuit(), false);
  }

  /**
   * Shows pieces or suits, such as search results, without tabs for sub types. `showsBest` marks the best pieces for
   * the current contest.
   */
  showFound(rows: readonly (Piece | Suit)[], showsBest: boolean): void {
    this.showsBest = showsBest;
    this.listSubType.visible = false;
    this.switchSubType(0);
    this.open();
    this.show(rows);
    this.looked(0);
  }

  close(): void {
    if (!this.visible) return;
    this.switchSubType(0);
    this.looked();
    this.visible = false;
  }

  /** Switches to another sub type, and removes the "new" marks of the previous sub type's pieces. */
  private switchSubType(subType: number): void {
    if (this.subType && this.subType !== subType) DressProxy.re.setSubTypeClothesChecked(this.subType);
    this.subType = subType;
  }

  private open(): void {
    if (!this.visible) this.sway.from({ y: this.height }, SLIDE_MS);
    this.visible = true;
  }

  private showSubType(index: number): void {
    this.listSubType.selectedIndex = index;
    this.switchSubType(this.listSubType.getItem(index)?.refId ?? 0);
    this.show(DressProxy.re.getMyClothesBySubType(this.subType));
    this.looked(this.subType);
  }

  private show(rows: readonly (Piece | Suit)[]): void {
    this.listClothes.array = rows;
    this.listClothes.scrollTo(0);
    this.boxNone.visible = rows.length === 0;
  }

  private refresh(): void {
    if (!this.visible) return;
    if (this.subType) this.listClothes.array = DressProxy.re.getMyClothesBySubType(this.subType);
    this.boxNone.visible = this.listClothes.length === 0;
    this.listClothes.refresh();
    this.listSubType.refresh();
  }

  private showCell(cell: DressClothesSelectItem, index: number): void {
    const row = this.listClothes.getItem(index) as Piece | Suit | null;
    if (!row) return;
    cell.setData(row, this.showsBest);
    const pieces = isSuit(row) ? row.clothingRefIds : [row.refId];
    cell.select(pieces.every((piece) => this.worn.includes(piece)));
  }
}
