import { DressStyleItemUI } from '#ui/dress/item/DressStyleItem';
import type { ClothingStyle } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

/** A scoring style: its picture and name. */
export class DressStyleItem extends DressStyleItemUI {
  set dataSource(style: ClothingStyle) {
    this.imgIcon.skin = DressUtil.getStyleSkin(style.refId);
    this.txtName.text = style.name;
    this.txtName.color = DressUtil.getStyleColor(style.refId);
  }

  /** Hides the name, since cards only have space for the picture. */
  set isWordless(on: boolean) {
    this.txtName.visible = !on;
    if (on) this.width = this.imgIcon.width;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
