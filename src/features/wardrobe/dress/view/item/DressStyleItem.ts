import { DressStyleItemUI } from '#ui/dress/item/DressStyleItem';
import type { ClothingStyle } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

/** Icon and name of a clothing style. Contests score outfits by style. */
export class DressStyleItem extends DressStyleItemUI {
  set dataSource(style: ClothingStyle) {
    this.imgIcon.skin = DressUtil.getStyleSkin(style.refId);
    this.txtName.text = style.name;
    this.txtName.color = DressUtil.getStyleColor(style.refId);
  }

  /** Shows only the icon, for cards without space for the name. */
  set isWordless(on: boolean) {
    this.txtName.visible = !on;
    if (on) this.width = this.imgIcon.width;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
