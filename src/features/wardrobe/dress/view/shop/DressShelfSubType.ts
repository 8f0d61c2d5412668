import { Language } from '#framework/Language';
import { DressShelfSubTypeUI } from '#ui/dress/shop/DressShelfSubType';
import { ClothingTypeRefMgr } from '../../DressRefs';

/** A sub type over the shelf; 0 stands for all. */
export class DressShelfSubType extends DressShelfSubTypeUI {
  set dataSource(type: number) {
    this.txtName.text = ClothingTypeRefMgr.it.getClothingTypeRefById(type)?.name ?? Language.p585;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
