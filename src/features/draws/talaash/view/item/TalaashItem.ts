import { ItemUtils } from '#data/item/ItemUtils';
import { ease } from '#engine/ease';
import { TalaashItemUI } from '#ui/talaash/item/TalaashItem';

const TURN_MS = 260;

/** Card of the pet board or of the card game. `reward` is undefined while the card is closed. */
export interface BoardCard {
  readonly place: number;
  readonly reward: string | undefined;
  /** Path of the picture on the card's back. Default: the picture of the pet board. */
  readonly back?: string;
}

export class TalaashItem extends TalaashItemUI {
  private shown: BoardCard | undefined;

  set dataSource(card: BoardCard) {
    const isOpen = card.reward !== undefined;
    const wasClosed = this.shown?.place === card.place && this.shown.reward === undefined;
    this.shown = card;
    if (card.back) this.cardImg.skin = card.back;
    this.cardImg.visible = !isOpen;
    this.itemBox.visible = isOpen;
    if (isOpen) this.itemBox.setData(ItemUtils.design2itemList(card.reward)[0]);
    if (isOpen && wasClosed) this.sway.from({ scaleX: 0 }, TURN_MS, ease.backOut);
  }
}
