import { ItemProxy } from '#data/item/ItemProxy';
import { SuitSubPartUI } from '#ui/dress/suit/SuitSubPart';
import type { Suit } from '../../DressRefs';

/** The pieces of a suit. */
export class SuitSubPart extends SuitSubPartUI {
  override $varName = 'SuitSubPart';
  private pieces: readonly number[] = [];

  update({ clothingRefIds }: Suit): void {
    this.pieces = clothingRefIds;
    this.lblOwned.text = clothingRefIds.filter((piece) => ItemProxy.re.getCount(piece) > 0).length;
    this.lblTotal.text = `/${clothingRefIds.length}`;
  }

  show(): void {
    this.list.array = this.pieces;
  }
}
