import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { Language } from '#framework/Language';
import { BuildingNewStarSchemePreClothingItemUI } from '#ui/buildingNewStar/item/BuildingNewStarSchemePreClothingItem';

/** Garment in another player's outfit. A label shows whether the viewing player owns the garment, too. */
export class BuildingNewStarSchemePreClothingItem extends BuildingNewStarSchemePreClothingItemUI {
  set dataSource(piece: number) {
    if (!piece) return;
    const item = new ItemVO(piece, 1);
    this.imgItem.skin = item.getItemIcon();
    this.lblItemName.text = item.itemName;
    this.viewStar.array = Array(item.order).fill(piece);
    this.labPossess.text = ItemUtils.getResItemNum(piece) > 0 ? Language.p294 : Language.p993;
    this.clickHandler = () => DressUtil.openDressDetailView(piece, this);
  }
}
