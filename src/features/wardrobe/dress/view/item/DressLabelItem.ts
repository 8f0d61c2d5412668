import { DressLabelItemUI } from '#ui/dress/item/DressLabelItem';
import type { ClothingLabel } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

/** Occasion that a piece of clothing is made for. */
export class DressLabelItem extends DressLabelItemUI {
  set dataSource(label: ClothingLabel) {
    this.imgIcon.skin = DressUtil.getLabelSkin(label.refId);
    this.txtName.text = label.name;
    this.txtName.color = DressUtil.getLabelColor(label.refId);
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
