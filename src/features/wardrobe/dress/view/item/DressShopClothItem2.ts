import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { PurchaseAuthority } from '#framework/enums/shops';
import { Language } from '#framework/Language';
import { DressShopClothItem2UI } from '#ui/dress/item/DressShopClothItem2';
import { DressHelper } from '../../DressHelper';
import { DressProxy } from '../../DressProxy';
import type { Piece } from '../../DressRefs';
import { DressShopItemInfo } from '../../DressShopItemInfo';
import { DressUtil } from '../../DressUtil';
import { showClothingTags } from './showClothingTags';

/** Value of `context` in the wardrobe, where a tap shows a piece's details instead of selecting it. */
const WARDROBE = 'DressWardrobeView';

/** Whether the player doesn't own the piece yet, and has enough wish cards (a currency) to buy it. */
export function canBuyWithWishCard({ shopItemRef, cost, refId }: DressShopItemInfo): boolean {
  return (
    cost?.itemRefId === eCURRENCY_INITIAL_TYPE.WISH_CARD &&
    ItemProxy.re.getCount(refId) === 0 &&
    ItemUtils.isCostEnough(shopItemRef.price)
  );
}

/** Cell for a piece of clothing in a shop or in the wardrobe. */
export class DressShopClothItem2 extends DressShopClothItem2UI {
  private piece: Piece | null = null;
  /** View that contains the cell. Stored on first use, because `DressProxy.viewType` changes when other views open. */
  private context: string | undefined;

  constructor() {
    super();
    this.on('click', this, () => {
      if (this.piece && this.context === WARDROBE) DressUtil.openDressDetailView(this.piece.refId, this);
    });
  }

  set dataSource(row: DressShopItemInfo | Piece) {
    this.context ??= DressProxy.re.viewType;
    const entry = row instanceof DressShopItemInfo ? row : null;
    const piece = entry?.clothing ?? (row as Piece);
    this.piece = piece;
    this.showPiece(piece);
    this.showLevel(piece, entry?.head === 1);
    const count = ItemUtils.getResItemNum(piece.refId);
    this.imgOwned.visible = !!entry && count > 0;
    this.txtOwned.text = entry ? '' : `${Language.p317}:${count}`;
    this.boxClothes.gray = this.context === WARDROBE && count === 0;
    this.showPrice(entry);
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on && this.context !== WARDROBE;
  }

  private showPiece(piece: Piece): void {
    this.txtName.text = piece.name;
    DressUtil.setStar(this.viewStar, piece, false);
    DressHelper.putClothes(piece.refId, this.boxClothes);
    showClothingTags(this, piece);
  }

  /** Shows the level of the player's own piece, except in shops and in the wardrobe. */
  private showLevel({ refId }: Piece, isFromTable: boolean): void {
    const level = DressProxy.re.getClothAttrInfo(refId)?.level;
    this.boxLevel.visible = this.context === '' && !isFromTable && level !== undefined;
    this.txtLevel.text = `${level ?? ''}`;
  }

  private showPrice(entry: DressShopItemInfo | null): void {
    const row = entry?.shopItemRef;
    const isLocked = !!row && !ShopProxy.re.isItemUnlock(row);
    // Some pieces are reserved for players with a high rank in last week's new star contest. Show their price to all
    // players.
    const isAudition = row?.purchaseAuthority === PurchaseAuthority.newStarRank;
    this.price.visible = !!entry && (!isLocked || isAudition);
    if (entry) this.price.show(entry.cost ?? null);
    this.imgLock.visible = isLocked;
    this.boxAudition.visible = isLocked && isAudition && !this.imgOwned.visible;
    this.txtAudition.text = row?.taskDesc ?? '';
    this.txtLock.text = isLocked && !isAudition ? row.taskDesc : '';
    RPMgr.setIcon(!!entry && !isLocked && canBuyWithWishCard(entry), this);
  }
}
