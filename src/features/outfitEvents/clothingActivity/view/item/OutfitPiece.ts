import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { ShownPrice } from '#kit/cell/PriceTag';
import { OutfitPieceUI } from '#ui/clothingActivity/item/OutfitPiece';

export interface OutfitPieceRow {
  readonly piece: ItemVO;
  readonly price: ShownPrice;
  readonly note?: string;
  readonly state: 'open' | 'done' | 'locked';
  /** Whether the button has a badge (red dot). */
  readonly calls?: boolean;
  /** Gets the piece for the player. Called when the player taps `button`. */
  get(button: Node): unknown;
}

const STATE_SKINS = { open: '', done: 'ui/kit/tick.png', locked: 'ui/kit/lock.png' } as const;

/** Piece of an outfit in the main view of an event, with its price. Pieces that the player doesn't own are grey. */
export class OutfitPiece extends OutfitPieceUI {
  set dataSource(row: OutfitPieceRow) {
    const { piece, price, note, state, calls = false, get } = row;
    const { imgPiece, imgState, lbNote } = this;
    imgPiece.skin = piece.getItemIcon();
    imgPiece.gray = piece.getBagCount() === 0;
    // Open the details that fit the item's type, because some events also offer items that aren't clothes.
    imgPiece.clickHandler = (tap: PointerEvent) => ItemUtils.showCustomItemDetail(piece, { tap });
    lbNote.text = note ?? piece.itemName;
    imgState.skin = STATE_SKINS[state];
    this.price.visible = state === 'open';
    this.price.show(price);
    this.price.btnBuy.clickHandler = () => get(this.price.btnBuy);
    RPMgr.setIcon(calls, this.price.btnBuy);
  }
}
