import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getConstantRefNumbers } from '#data/ref/constants';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { DressDecomposeViewUI } from '#ui/dress/DressDecomposeView';
import { dressCtrl } from '../badges';
import { DressProxy } from '../DressProxy';
import { type ClothingParentType, ClothingRefMgr, type Piece } from '../DressRefs';
import { type DressDecomposeItem, duplicateCount } from './item/DressDecomposeItem';
import { ALL_TYPES, type DressShopClothTypeItem } from './item/DressShopClothTypeItem';

/** Materials that players can get for duplicate clothes. */
export const decomposeYields = (): ItemVO[] =>
  getConstantRefNumbers('Dress_Decompose_Tips_Item').map((id) => new ItemVO(id));

const sum = (counts: Iterable<number>): number => [...counts].reduce((all, count) => all + count, 0);

/** Turns duplicate clothes into materials. */
export class DressDecomposeView extends view(DressDecomposeViewUI) {
  /** Number of selected copies, by id of the piece of clothing. */
  private selection: ReadonlyMap<number, number> = new Map();

  protected override listens(): EventHandlers {
    return {
      // Refresh only after a change of clothes: the event also reports the money earned each minute, and a refresh
      // clears the selection.
      [CmdCode.ItemBc]: (items) => {
        if (items.some((item) => ClothingRefMgr.it.rowOf(item))) this.updateUI();
      },
      [NotifyName.DRESS_DECOMPOSE_CHANGE_SELECT_NUM]: ([piece, count]) => {
        this.selection = new Map(this.selection).set(piece, count);
        this.showChosen();
      },
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.listYield.array = decomposeYields();
    ui.listType.array = [ALL_TYPES, ...DressProxy.re.getTypeList()];
    ui.listType.selectedIndex = 0;
    ui.listType.renderHandler = (cell: DressShopClothTypeItem) =>
      RPMgr.setNode(cell, `${dressCtrl.getDressBoxPath()}.decompose.${cell.getId()}`);
    ui.listType.selectHandler = () => this.updateUI();
    ui.list.renderHandler = (cell: DressDecomposeItem, index: number) => {
      const piece = ui.list.getItem(index) as Piece;
      cell.setData(piece, this.selection.get(piece.refId) ?? 0);
    };
    ui.tickAll.bind({ get: () => this.hasAll, set: (all) => this.chooseAll(all) });
    ui.btnTips.clickHandler = () => pushView(ui.btnTips, 'DressDecomposeTipsView');
    ui.btnDecompose.clickHandler = () => this.decompose();
  }

  /** Lists all clothes with duplicates. Clears the selection, since the number of copies may have changed. */
  protected override updateUI(): void {
    const { list, listType } = this.ui;
    const type = listType.selectedItem as ClothingParentType | null;
    const types = type ? [type] : DressProxy.re.getTypeList();
    const pieces = types.flatMap(({ refId }) => DressProxy.re.getMyClothesByType(refId));
    list.array = pieces.filter((piece) => duplicateCount(piece) > 0);
    this.selection = new Map();
    this.showChosen();
  }

  private get hasAll(): boolean {
    const total = sum(this.ui.list.array.map(duplicateCount));
    return total > 0 && sum(this.selection.values()) >= total;
  }

  private chooseAll(all: boolean): void {
    const { list } = this.ui;
    if (list.length === 0) {
      UIHelper.showTips(Language.p321);
      return;
    }
    this.selection = new Map(all ? list.array.map((piece: Piece) => [piece.refId, duplicateCount(piece)]) : []);
    list.refresh();
    this.showChosen();
  }

  private showChosen(): void {
    this.ui.txtNum.text = `${sum(this.selection.values())}`;
    this.ui.tickAll.refresh();
  }

  private decompose(): void {
    const { btnDecompose } = this.ui;
    const given = [...this.selection]
      .filter(([, count]) => count > 0)
      .sort(([a], [b]) => a - b)
      .map(([piece, count]) => new ItemVO(piece, count));
    if (given.length === 0) UIHelper.showTips(Language.w83);
    else void submit(btnDecompose, () => ItemProxy.re.sendItemSplit(ItemUtils.setItemSplitVOs(given)));
  }
}
