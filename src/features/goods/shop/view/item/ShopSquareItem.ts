import { ItemUtils } from '#data/item/ItemUtils';
import { eShopId } from '#framework/enums/shops';
import { Language } from '#framework/Language';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopSquareItemUI } from '#ui/shop/item/ShopSquareItem';
import { ShopRefMgr } from '../../ShopRefs';
import { ShopExchangeLogic } from '../ShopExchangeLogic';
import { createShopOffer, type GoodsCell, ownsOfferedPartner, showOfferTile } from './offer';

/** Cell in `ShopView` for shops whose goods change at random. */
export class ShopSquareItem extends ShopSquareItemUI implements GoodsCell {
  readonly entrance = [{ scaleX: 0 }, 500, 80] as const;

  set dataSource(goods: CmdShopItemVO) {
    const offer = createShopOffer(goods);
    if (!offer) return;
    const { row, item, isUnlocked } = offer;
    showOfferTile(this, offer);
    this.imgHad.visible = row.shopId === eShopId.TalentRandomShop && ownsOfferedPartner(offer);
    this.labOwned.visible = ShopRefMgr.it.getShopRefById(row.shopId)?.showOwnedNum === 1;
    this.labOwned.text = `${Language.p294}:${ItemUtils.getResItemNum(item?.itemRefId ?? 0)}`;
    this.btnBuy.gray = !isUnlocked;
    this.btnBuy.clickHandler = () => new ShopExchangeLogic().clickGoods(row, offer.goods, this.btnBuy);
  }
}
