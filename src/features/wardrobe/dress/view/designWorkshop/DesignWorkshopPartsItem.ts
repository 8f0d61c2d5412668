import type { ItemVO } from '#data/item/ItemVO';
import { eITEM_SHOW_COUNT_TYPE, eITEM_TYPE } from '#framework/enums/items';
import { DesignWorkshopPartsItemUI } from '#ui/dress/designWorkshop/DesignWorkshopPartsItem';

/** Material or pattern that is needed to make a piece. */
export class DesignWorkshopPartsItem extends DesignWorkshopPartsItemUI {
  set dataSource(item: ItemVO) {
    this.item.setData(item);
    this.item.showCountType = eITEM_SHOW_COUNT_TYPE.consume;
    this.txtName.text = item.itemName;
    this.imgDraw.visible = item.type === eITEM_TYPE.clothingDraw;
  }
}
