import { Language } from '#framework/Language';
import { DressShelfSubTypeUI } from '#ui/dress/shop/DressShelfSubType';
import { ClothingTypeRefMgr } from '../../DressRefs';

/** Button that filters clothes by sub type; 0 shows all. */
export class DressShelfSubType extends DressShelfSubTypeUI {
  set dataSource(type: number) {
    this.txtName.text = ClothingTypeRefMgr.it.getClothingTypeRefById(type)?.name ?? Language.p585;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
