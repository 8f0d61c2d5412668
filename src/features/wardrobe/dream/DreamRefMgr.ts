import { ItemUtils } from '#data/item/ItemUtils';
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { firstItemOfGoods, ShopItemRefMgr } from '#features/goods/shop/ShopRefs';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { eShopId } from '#framework/enums/shops';
import { DreamTypeEnum } from '#framework/enums/troupe';
import { singleton } from '#framework/singleton';
import { pieceGoodsIds, selectShownSuits } from './DreamRules';
import { dreamRef } from './tables';

/** Suit that the dye workshop or the theatre's clothes shop sells piece by piece. */
export type DreamSuit = RowOf<typeof dreamRef>;

/** Id of the shop that sells the suits of a collection: the theatre's clothes shop or the dye workshop. */
export const dreamShopId = (type: DreamTypeEnum): number =>
  type === DreamTypeEnum.Yunxiang ? eShopId.buildingStarShop : eShopId.ColouredGlaze;

export class DreamRefMgr extends refs(dreamRef, {
  id: 'getDreamRefById',
  all: 'getAllRefs',
  by: { getTypeAllRefs: 'type' },
}) {
  static override get it(): DreamRefMgr {
    return singleton(this);
  }

  /** Whether these shop goods belong to a suit that is sold piece by piece. Doesn't check what the player owns. */
  isCollected = (goods: number): boolean => this.getAllRefs().some((row) => pieceGoodsIds(row).includes(goods));

  getHaveSuitNum(type = DreamTypeEnum.Ordinary): number {
    return this.getTypeAllRefs(type).filter(({ suitId }) => DressProxy.re.isGetSuit(suitId)).length;
  }

  /** Number of the suit's pieces that the player owns, whether bought in the collection's shop or not. */
  purNum(suitId: number): number {
    const row = this.getDreamRefById(suitId);
    return row ? pieceGoodsIds(row).filter((goods) => isBought(row.type, goods)).length : 0;
  }

  isCollectFull(suitId: number): boolean {
    const row = this.getDreamRefById(suitId);
    return !!row && this.purNum(suitId) >= pieceGoodsIds(row).length;
  }

  getSortAllRefs(type = DreamTypeEnum.Ordinary): DreamSuit[] {
    return selectShownSuits(this.getTypeAllRefs(type), this.getHaveSuitNum(type), ({ suitId }) =>
      this.isCollectFull(suitId),
    );
  }
}

function isBought(type: DreamTypeEnum, goods: number): boolean {
  const row = ShopItemRefMgr.it.getShopItemRefById(goods);
  const piece = row && firstItemOfGoods(row);
  const sold = ShopProxy.re.getShopExchangeVO(dreamShopId(type)).getCmdShopItemVO(goods);
  return (sold?.purchaseTimes ?? 0) > 0 || (!!piece && ItemUtils.getResItemNum(piece.itemRefId) > 0);
}
