import { PathUtil } from '#framework/util/PathUtil';
import { ClothingSuitShowPicItemUI } from '#ui/clothingSuitShow/item/ClothingSuitShowPicItem';
import { ClothingSuitShowProxy } from '../../ClothingSuitShowProxy';
import { suitTypeName } from '../../SuitShowRefs';
import { type SuitShowTheme, themeSuitTypes } from '../../SuitShowRules';

/** Tab for a theme of the suit show. Marks the running theme. */
export class ClothingSuitShowPicItem extends ClothingSuitShowPicItemUI {
  set dataSource(theme: SuitShowTheme) {
    const running = ClothingSuitShowProxy.re.getClothingSuitShowBO().getCurClothingSuitShowRef();
    this.imgTabPic.skin = PathUtil.getSuitShowTheme(theme.tabPic);
    this.lbName.text = themeSuitTypes(theme).map(suitTypeName).join('·');
    this.boxHold.visible = running?.clothingSuitShowRefId === theme.clothingSuitShowRefId;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
