import { ItemProxy } from '#data/item/ItemProxy';
import { DressSaveClothingItemUI } from '#ui/dress/item/DressSaveClothingItem';
import { DressHelper } from '../../DressHelper';
import { ClothingRefMgr } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';
import { showClothingTags } from './showClothingTags';

/** Piece of clothing in another player's saved outfit. Greyed out if the logged-in player doesn't own the piece. */
export class DressSaveClothingItem extends DressSaveClothingItemUI {
  setData(piece: number, isChosen: boolean): void {
    const row = ClothingRefMgr.it.rowOf(piece);
    if (!row) return;
    const isOwned = ItemProxy.re.getCount(piece) > 0;
    DressUtil.setStar(this.viewStar, row);
    DressHelper.putClothes(piece, this.boxClothes);
    this.txtName.text = row.name;
    showClothingTags(this, row);
    this.imgSelect.visible = isChosen;
    this.boxClothes.gray = !isOwned;
    this.imgLock.visible = !isOwned;
  }
}
