import { ItemProxy } from '#data/item/ItemProxy';
import type { PointerEvent } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdOtherPlayerClothingInfo, CmdOtherPlayerClothingListRspMsg } from '#protocol/net';
import { DressSaveListDialogUI } from '#ui/dress/DressSaveListDialog';
import { DressHelper } from '../DressHelper';
import { DressProxy } from '../DressProxy';
import { ClothingRefMgr } from '../DressRefs';
import { DressUtil } from '../DressUtil';
import type { DressSaveClothingItem } from './item/DressSaveClothingItem';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Pieces that the player chose from other players' outfits. They replace all clothes on the figure. */
    [NotifyName.DRESS_SELECT_OTHER_PLAYER]: readonly number[];
  }
}

/** Maximum number of pieces that fit without scrolling. Lists with so few pieces ignore taps and swipes. */
const VISIBLE_PIECES = 4;

/** Saved outfits of other players. The player can copy them completely or piece by piece. */
export class DressSaveListDialog extends view(DressSaveListDialogUI)<
  readonly [saved: CmdOtherPlayerClothingListRspMsg, worn: readonly number[]]
> {
  private saved: CmdOtherPlayerClothingInfo[] = [];
  private current = 0;
  /** Selected pieces. When the dialog closes, the figure in the dressing room puts on those that the player owns. */
  private chosen: number[] = [];

  protected override listens(): EventHandlers {
    return {
      [CmdCode.OtherPlayerClothingDelete]: ({ uniqueId }) => {
        this.saved = this.saved.filter((outfit) => outfit.uniqueId !== uniqueId);
        if (this.saved.length === 0) this.destroy();
        else this.select(0);
      },
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const [{ infos }, worn] = this.args;
    this.saved = [...infos];
    this.chosen = [...worn];
    this.setTitle(Language.y196);
    ui.listClothing.renderHandler = (cell: DressSaveClothingItem, index: number) => {
      const piece = ui.listClothing.getItem(index)!;
      cell.setData(piece, this.chosen.includes(piece));
    };
    ui.listClothing.tapHandler = (piece) => this.tapPiece(piece);
    ui.list.renderHandler = ({ img, lbl }: (typeof ui.list.cells)[number], index: number) => {
      img.visible = index === this.current;
      lbl.text = this.saved[index]?.playerName ?? '';
    };
    ui.list.tapHandler = (_item, _cell, index) => this.select(index);
    ui.imgName.on('click', this, (tap: PointerEvent) => {
      tap.stopPropagation();
      ui.imgList.visible = !ui.imgList.visible;
    });
    ui.on('click', this, () => {
      ui.imgList.visible = false;
    });
    ui.btnUse.clickHandler = () => {
      this.chosen = [...this.outfit.clothingRefIds];
      if (DressUtil.countOwned(this.chosen) === 0) UIHelper.showTips(Language.languageDress.ownsNothing);
      this.destroy();
    };
    ui.btnDelete.clickHandler = () =>
      submit(ui.btnDelete, () => DressProxy.re.sendOtherPlayerClothingDelete(this.outfit.uniqueId));
    this.select(0);
  }

  private get outfit(): CmdOtherPlayerClothingInfo {
    return this.saved[this.current]!;
  }

  private select(index: number): void {
    const { ui } = this;
    this.current = index;
    const { playerName, clothingRefIds } = this.outfit;
    ui.lblName.text = playerName;
    ui.list.array = this.saved;
    ui.imgList.visible = false;
    DressHelper.putModelWithClothes(ui.boxFemale, clothingRefIds);
    ui.listClothing.array = clothingRefIds;
    ui.listClothing.scrollTo(0);
    ui.listClothing.mouseEnabled = clothingRefIds.length > VISIBLE_PIECES;
  }

  private tapPiece(piece: number): void {
    if (ItemProxy.re.getCount(piece) === 0) {
      DressUtil.openDressDetailView(piece, this.ui.listClothing);
      return;
    }
    const typeOf = (id: number): number | undefined => ClothingRefMgr.it.rowOf(id)?.typeRefId;
    const others = this.chosen.filter((id) => typeOf(id) !== typeOf(piece));
    this.chosen = this.chosen.includes(piece) ? this.chosen.filter((id) => id !== piece) : [...others, piece];
    this.ui.listClothing.refresh();
  }

  protected override onClose(): void {
    const mine = DressProxy.re.getMyClothes(DressUtil.getClothesRefById(this.chosen));
    AppFacade.it.tell(
      NotifyName.DRESS_SELECT_OTHER_PLAYER,
      mine.map(({ refId }) => refId),
    );
  }
}
