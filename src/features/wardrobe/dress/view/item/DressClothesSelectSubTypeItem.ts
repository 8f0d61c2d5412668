import { DressClothesSelectSubTypeItemUI } from '#ui/dress/item/DressClothesSelectSubTypeItem';
import type { SubType } from '../../DressRefs';

/** Tab in the dressing room that shows the player's clothes of one sub type. */
export class DressClothesSelectSubTypeItem extends DressClothesSelectSubTypeItemUI {
  set dataSource(type: SubType) {
    this.txtName.text = type.name;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
