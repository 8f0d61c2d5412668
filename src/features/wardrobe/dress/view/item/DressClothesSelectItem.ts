import type { PointerEvent } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { DressClothesSelectItemUI } from '#ui/dress/item/DressClothesSelectItem';
import { DressHelper } from '../../DressHelper';
import { DressProxy } from '../../DressProxy';
import type { Piece, Suit } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';
import { showClothingTags } from './showClothingTags';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.DRESS_CLICK_CLOTH_ITEM]: Piece | Suit;
  }
}

/** X position of the picture in a list cell, in pixels. */
const [PIECE_X, SUIT_X] = [8, 21] as const;

export const isSuit = (row: Piece | Suit): row is Suit => 'star' in row;

/** Piece of clothing or suit in the list below the figure. A tap puts it on the figure. */
export class DressClothesSelectItem extends DressClothesSelectItemUI {
  private row: Piece | Suit | null = null;

  constructor() {
    super();
    this.on('click', this, this.choose);
    this.imgLevel.on('click', this, (tap: PointerEvent) => {
      tap.stopPropagation();
      if (this.row) DressUtil.openDressDetailView(this.row.refId, this.imgLevel);
    });
  }

  setData(row: Piece | Suit, showsBest: boolean): void {
    this.row = row;
    this.txtName.text = row.name;
    showClothingTags(this, row);
    if (isSuit(row)) this.showSuit(row);
    else this.showPiece(row);
    this.imgBest.visible = showsBest && DressProxy.re.getBestList()[0].some(({ refId }) => refId === row.refId);
  }

  private showPiece(piece: Piece): void {
    this.imgNew.visible = DressProxy.re.checkIsNewClothes(piece.refId);
    this.imgLevel.visible = true;
    this.boxClothes.x = PIECE_X;
    DressUtil.setStar(this.viewStar, piece, false);
    DressHelper.putClothes(piece.refId, this.boxClothes);
  }

  private showSuit(suit: Suit): void {
    this.imgNew.visible = false;
    this.imgLevel.visible = false;
    this.boxClothes.x = SUIT_X;
    DressUtil.setStarByCount(this.viewStar, suit.star, false);
    DressHelper.putSuit(suit.refId, this.boxClothes);
  }

  select(on: boolean): void {
    this.imgSelect.visible = on;
  }

  private choose(): void {
    const { row } = this;
    if (!row) return;
    if (isSuit(row)) DressProxy.re.setSuitChecked(row.refId);
    else void SocketMgr.it.tappedOn(this, async () => DressProxy.re.setClothesChecked(row.refId));
    AppFacade.it.eventAll(NotifyName.DRESS_CLICK_CLOTH_ITEM, row);
  }
}
