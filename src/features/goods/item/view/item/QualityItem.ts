import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { QualityItemUI } from '#ui/item/item/QualityItem';

/** A quality, with how many things of it the player owns. */
export class QualityItem extends QualityItemUI {
  show(order: number, owned: number): void {
    // Those of pets begin at green, those of things at white.
    this.imgQuality.skin = PathUtil.getItemQualityBg(order + 1);
    this.txtOwnedNum.text = `(${Language.t44}:${owned})`;
  }

  setSelected(on: boolean): void {
    this.imgSelect.visible = on;
  }
}
