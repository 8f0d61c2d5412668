import { ItemProxy } from '#data/item/ItemProxy';
import { Language } from '#framework/Language';
import { DressSaleItemUI } from '#ui/dress/dressSale/DressSaleItem';
import { DressHelper } from '../../DressHelper';
import { DressSaleProxy, type SaleGoods } from '../../DressSaleProxy';
import { DressUtil } from '../../DressUtil';
import { parseSaleGoods } from './saleOffer';

/** Piece of clothing in the sale, with its price. */
export class DressSaleItem extends DressSaleItemUI {
  set dataSource(goods: SaleGoods) {
    const { piece, tokens, money } = parseSaleGoods(goods);
    if (!piece) return;
    this.txtName.text = piece.name;
    DressHelper.putClothes(piece.refId, this.boxClothes);
    DressUtil.setStar(this.viewStar, piece, false);
    this.listStyle.array = DressUtil.getStyleRefById(piece.mainStyleRefId);
    const isOwned = ItemProxy.re.getCount(piece.refId) > 0;
    this.imgOwned.visible = isOwned;
    const price = tokens ? Language.p992 : (money?.price ?? '');
    const other = isOwned ? '' : price;
    this.txtPrice.text = DressSaleProxy.re.isBought(goods.refId) ? Language.y42 : other;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
