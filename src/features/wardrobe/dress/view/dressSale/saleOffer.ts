import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { findProductPrice, type ProductPrice } from '#kit/view/pack';
import { ClothingRefMgr, type Piece } from '../../DressRefs';
import type { SaleGoods } from '../../DressSaleProxy';

interface Offer {
  readonly piece: Piece | null;
  /** Price in sale tokens. Null if the player doesn't have enough of them. */
  readonly tokens: ItemVO | null;
  readonly money: ProductPrice | null;
}

/** Piece of clothing in the clothes sale, with its prices in sale tokens and in real money. */
export function parseSaleGoods({ reward, cost, productId }: SaleGoods): Offer {
  const [price] = ItemUtils.design2itemList(cost);
  return {
    piece: ClothingRefMgr.it.rowOf(ItemUtils.design2itemList(reward)[0]?.itemRefId ?? 0),
    tokens: price && ItemUtils.isCostEnough(cost) ? price : null,
    money: findProductPrice(productId),
  };
}
