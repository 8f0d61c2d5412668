import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { Asked } from '#kit/cell/PriceTag';
import { OutfitPieceUI } from '#ui/clothingActivity/item/OutfitPiece';

export interface PieceRow {
  readonly piece: ItemVO;
  readonly price: Asked;
  readonly note?: string;
  readonly state: 'open' | 'done' | 'locked';
  /** It waits for a tap. */
  readonly calls?: boolean;
  /** With the button that was tapped. */
  get(button: Node): unknown;
}

const STATE_SKINS = { open: '', done: 'ui/kit/tick.png', locked: 'ui/kit/lock.png' } as const;

/** A piece of the outfit that an event brings. One that she has is bright, the others wait as pale prints. */
export class OutfitPiece extends OutfitPieceUI {
  set dataSource(row: PieceRow) {
    const { piece, price, note, state, calls = false, get } = row;
    const { imgPiece, imgState, lbNote } = this;
    imgPiece.skin = piece.getItemIcon();
    imgPiece.gray = piece.getBagCount() === 0;
    // Some events also give other things for their tokens.
    imgPiece.clickHandler = (tap: PointerEvent) => ItemUtils.showCustomItemDetail(piece, { tap });
    lbNote.text = note ?? piece.itemName;
    imgState.skin = STATE_SKINS[state];
    this.price.visible = state === 'open';
    this.price.show(price);
    this.price.btnBuy.clickHandler = () => get(this.price.btnBuy);
    RPMgr.setIcon(calls, this.price.btnBuy);
  }
}
