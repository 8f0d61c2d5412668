import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { QualityItemUI } from '#ui/item/item/QualityItem';

/** Selectable quality, with the number of things that the player owns in it. */
export class QualityItem extends QualityItemUI {
  show(order: number, owned: number): void {
    // Pet quality 1 is green, which is quality 2 of items.
    this.imgQuality.skin = PathUtil.getItemQualityBg(order + 1);
    this.txtOwnedNum.text = `(${Language.t44}:${owned})`;
  }

  setSelected(on: boolean): void {
    this.imgSelect.visible = on;
  }
}
