import { DressClothesSelectSubTypeItemUI } from '#ui/dress/item/DressClothesSelectSubTypeItem';
import type { SubType } from '../../DressRefs';

/** A sub type over the tray of clothes. */
export class DressClothesSelectSubTypeItem extends DressClothesSelectSubTypeItemUI {
  set dataSource(type: SubType) {
    this.txtName.text = type.name;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
