import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { QualityItemUI } from '#ui/item/item/QualityItem';

/** Selectable quality of pets, with the number of pets of this quality that the player owns. */
export class QualityItem extends QualityItemUI {
  show(order: number, owned: number): void {
    // Pet qualities are one lower than item qualities of the same colour: green is 1 for pets, 2 for items.
    this.imgQuality.skin = PathUtil.getItemQualityBg(order + 1);
    this.txtOwnedNum.text = `(${Language.t44}:${owned})`;
  }

  setSelected(on: boolean): void {
    this.imgSelect.visible = on;
  }
}
