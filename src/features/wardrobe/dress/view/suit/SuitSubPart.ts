import { SuitSubPartUI } from '#ui/dress/suit/SuitSubPart';
import type { Suit } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

/** Pieces of a suit, and how many of them the player owns. */
export class SuitSubPart extends SuitSubPartUI {
  private pieces: readonly number[] = [];

  update({ clothingRefIds }: Suit): void {
    this.pieces = clothingRefIds;
    this.lblOwned.text = DressUtil.countOwned(clothingRefIds);
    this.lblTotal.text = `/${clothingRefIds.length}`;
  }

  show(): void {
    this.list.array = this.pieces;
  }
}
