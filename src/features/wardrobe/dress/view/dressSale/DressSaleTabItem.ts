import { DressSaleTabItemUI } from '#ui/dress/dressSale/DressSaleTabItem';
import { DressSaleProxy, type SaleTab } from '../../DressSaleProxy';

/** Tab of the clothes sale. Each tab contains the pieces of one price. */
export class DressSaleTabItem extends DressSaleTabItemUI {
  set dataSource(tab: SaleTab) {
    const isSoldOut = DressSaleProxy.re.getShopRefs(tab.refId).every(({ refId }) => DressSaleProxy.re.isBought(refId));
    this.txtName.text = tab.name;
    this.txtPrice.text = isSoldOut ? '' : tab.desc;
    this.imgSoldOut.visible = isSoldOut;
  }

  set selected(on: boolean) {
    this.imgSelect.skin = on ? 'ui/kit/cardOn.png' : 'ui/kit/card.png';
  }
}
