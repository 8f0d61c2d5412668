import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { DressShopClothTypeItemUI } from '#ui/dress/item/DressShopClothTypeItem';
import type { ClothingParentType } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

/** Value of the first tab, which contains all types of clothes. */
export const ALL_TYPES = null;
const ALL_ICON = PathUtil.getSystemIcon('hanger');

/** Tab that shows one type of clothes, or all types. */
export class DressShopClothTypeItem extends DressShopClothTypeItemUI {
  private type: ClothingParentType | null = ALL_TYPES;

  set dataSource(type: ClothingParentType | null) {
    this.type = type ?? ALL_TYPES;
    this.imgIcon.skin = type ? DressUtil.getClothTypeSkin(type.refId) : ALL_ICON;
    this.txtName.text = type ? (Language.ClothTypeName[type.refId - 1] ?? type.name) : Language.p585;
  }

  set selected(on: boolean) {
    this.imgBG.skin = on ? 'ui/kit/cardOn.png' : 'ui/kit/card.png';
  }

  getId(): number {
    return this.type?.refId ?? 0;
  }
}
