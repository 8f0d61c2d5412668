import { ItemProxy } from '#data/item/ItemProxy';
import { DressSuitDetailPartItemUI } from '#ui/dress/suit/DressSuitDetailPartItem';
import { DressHelper } from '../../DressHelper';
import { ClothingRefMgr } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

/** Piece of a suit or outfit, with a mark if the player owns it. */
export class DressSuitDetailPartItem extends DressSuitDetailPartItemUI {
  private piece = 0;

  constructor() {
    super();
    this.on('click', this, () => {
      if (this.piece) DressUtil.openDressDetailView(this.piece, this);
    });
  }

  set dataSource(piece: number) {
    this.setData(piece, true);
  }

  setData(piece: number, hasPicture: boolean): void {
    const row = ClothingRefMgr.it.rowOf(piece);
    this.piece = row ? piece : 0;
    this.txtName.text = row?.name ?? '';
    this.imgOwned.visible = ItemProxy.re.getCount(piece) > 0;
    this.boxClothes.visible = hasPicture && row !== null;
    if (hasPicture && row) DressHelper.putClothes(piece, this.boxClothes);
    DressUtil.setStar(this.viewStar, { refId: piece });
  }
}
