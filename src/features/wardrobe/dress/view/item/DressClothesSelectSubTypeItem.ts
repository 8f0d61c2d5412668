import { DressClothesSelectSubTypeItemUI } from '#ui/dress/item/DressClothesSelectSubTypeItem';
import type { SubType } from '../../DressRefs';

/** Tab for a sub type of clothes, above the tray. */
export class DressClothesSelectSubTypeItem extends DressClothesSelectSubTypeItemUI {
  set dataSource(type: SubType) {
    this.txtName.text = type.name;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
