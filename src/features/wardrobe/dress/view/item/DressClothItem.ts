import { ItemProxy } from '#data/item/ItemProxy';
import { Language } from '#framework/Language';
import { DressClothItemUI } from '#ui/dress/item/DressClothItem';
import { DressHelper } from '../../DressHelper';
import { DressProxy } from '../../DressProxy';
import { ClothingRefMgr } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

/** Piece of clothing with its level, and whether the player owns it. A tap opens its details. */
export class DressClothItem extends DressClothItemUI {
  private piece = 0;

  constructor() {
    super();
    this.on('click', this, () => {
      if (this.piece) DressUtil.openDressDetailView(this.piece, this);
    });
  }

  set dataSource(piece: number) {
    const row = ClothingRefMgr.it.rowOf(piece);
    this.piece = row ? piece : 0;
    this.txtName.text = row?.name ?? '';
    if (!row) return;
    this.txtOwned.text = ItemProxy.re.getCount(piece) > 0 ? Language.p294 : Language.p993;
    this.txtLevel.text = `${DressProxy.re.getClothAttrInfo(piece)?.level ?? 0}`;
    DressHelper.putClothes(piece, this.boxClothes);
    DressUtil.setStar(this.viewStar, row);
  }
}
