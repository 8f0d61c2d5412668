import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Compare } from '#framework/util/Compare';
import { view } from '#framework/view/view';
import { trackTap } from '#kit/dialog/trackTap';
import { CmdCode } from '#protocol/codes';
import { DressWardrobeViewUI } from '#ui/dress/DressWardrobeView';
import { dressCtrl } from '../badges';
import { DressProxy } from '../DressProxy';
import { type ClothingParentType, ClothingRefMgr, type Piece } from '../DressRefs';
import { DressUtil } from '../DressUtil';
import { clothingKindOf, NO_FILTER, showSubTypes } from './subTypes';

/** Sorts clothes: owned pieces first, then by quality. */
const order = Compare.start<Piece>(({ refId }) => ItemUtils.getResItemNum(refId) > 0)
  .reverse()
  .then(({ refId }) => ItemRefMgr.it.getItemRef(refId)?.order ?? 0)
  .reverse()
  .then(({ typeRefId }) => typeRefId)
  .then(({ refId }) => refId)
  .reverse()
  .end();

/** Catalogue of all clothes, owned or not. */
export class DressWardrobeView extends view(DressWardrobeViewUI) {
  /** Basic clothes aren't listed, since every player has them. */
  private readonly pieces = ClothingRefMgr.it.getAllRefs().filter(({ baseClothes }) => baseClothes !== 1);
  /** Ids of the pieces that the search found. Null without a search. */
  private found: ReadonlySet<number> | null = null;

  protected override listens(): EventHandlers {
    return {
      ...onAny([NotifyName.CLOTH_LEVEL, CmdCode.ItemBc], () => {
        this.showNumbers();
        this.ui.list.refresh();
      }),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const kinds = new Set(this.pieces.map(clothingKindOf));
    ui.listType.array = DressProxy.re.getTypeList().filter(({ refId }) => kinds.has(refId));
    ui.listType.selectedIndex = 0;
    ui.listType.selectHandler = () => this.updateUI();
    ui.listSubType.selectHandler = (index: number) => index >= 0 && this.showPieces();
    ui.btnSearch.clickHandler = () => this.search();
    ui.btnDecompose.clickHandler = () => DressUtil.openDressDecomposeView(ui.btnDecompose);
    RPMgr.setNode(ui.btnDecompose, `${dressCtrl.getDressBoxPath()}.decompose`);
  }

  /**
   * Restores `viewType`, which shops change while they cover this view. List cells read it to find out which view they
   * are in.
   */
  override setVisible(on: boolean): void {
    super.setVisible(on);
    if (on) DressProxy.re.viewType = DressWardrobeView.NAME;
  }

  /** All pieces of the selected type. */
  private get group(): readonly Piece[] {
    const type = this.ui.listType.selectedItem?.refId;
    return this.pieces.filter((piece) => clothingKindOf(piece) === type);
  }

  private get shown(): readonly Piece[] {
    const { found, group } = this;
    return found ? group.filter(({ refId }) => found.has(refId)) : group;
  }

  /**
   * Shows how many pieces the player owns, in total and of the selected type. A search doesn't change these numbers.
   */
  private showNumbers(): void {
    const { group, ui } = this;
    ui.txtNum.text = `${DressProxy.re.getOwnedClothesNum()}/${ClothingRefMgr.it.getAllRefs().length}`;
    ui.txtTypeNum.text = `${DressProxy.re.getMyClothes(group).length}/${group.length}`;
  }

  /** Shows the clothes of the selected type, with all sub types. */
  protected override updateUI(): void {
    const { ui } = this;
    const type = ui.listType.selectedItem as ClothingParentType;
    ui.txtType.text = `${[...type.name].slice(0, 2).join('   ')}：`;
    this.showNumbers();
    showSubTypes(ui.listSubType, type.refId, this.shown);
  }

  private showPieces(): void {
    const { list, listSubType } = this.ui;
    const subType = listSubType.selectedItem ?? NO_FILTER;
    const pieces = this.shown.filter(({ typeRefId }) => subType === NO_FILTER || typeRefId === subType);
    DressProxy.re.viewType = DressWardrobeView.NAME;
    list.array = pieces.sort(order);
    list.scrollTo(0);
  }

  private search(): void {
    const { btnSearch, viewSearchResult } = this.ui;
    trackTap(btnSearch, 'DressSearchView');
    DressUtil.openDressSearchView((labels, results) => {
      this.find(new Set(results.map(({ refId }) => refId)));
      viewSearchResult.setData(labels.join(' '), () => this.find(null));
    }, this.pieces);
  }

  private find(found: ReadonlySet<number> | null): void {
    this.found = found;
    this.updateUI();
  }

  protected override onClose(): void {
    DressProxy.re.viewType = '';
  }
}
