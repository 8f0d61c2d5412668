import type { ItemVO } from '#data/item/ItemVO';
import { firstItemOfGoods, type ShopItemRef, ShopItemRefMgr, shopItemUnitPrice } from '#features/goods/shop/ShopRefs';
import type { CmdShopItemVO } from '#protocol/net';
import { ClothingRefMgr, type Piece } from './DressRefs';

type Sold = Pick<CmdShopItemVO, 'shopItemRefId' | 'purchaseTimes' | 'discount'>;

/** Piece of clothing that a shop sells. */
export class DressShopItemInfo {
  private constructor(
    readonly shopItemRef: ShopItemRef,
    readonly clothing: Piece,
    readonly buyCount = 0,
    readonly discount = 0,
    /** 1 if `newInit` created the object, without data from the server. 0 if `init` created it. */
    readonly head: 0 | 1 = 0,
  ) {}

  /** Reads a piece for sale from the server's shop data. Returns null if the goods aren't clothes. */
  static init({ shopItemRefId, purchaseTimes, discount }: Sold): DressShopItemInfo | null {
    const found = find(shopItemRefId);
    return found && new DressShopItemInfo(...found, purchaseTimes, discount);
  }

  /** Finds a piece for sale by its shop item id, without server data. Returns null if the goods aren't clothes. */
  static newInit(shopItemId: number): DressShopItemInfo | null {
    const found = find(shopItemId);
    return found && new DressShopItemInfo(...found, 0, 0, 1);
  }

  get shopItemId(): number {
    return this.shopItemRef.id;
  }
  get cost(): ItemVO | undefined {
    return shopItemUnitPrice(this.shopItemRef);
  }
  get price(): number {
    return this.cost?.count ?? 0;
  }
  get costName(): string {
    return this.cost?.itemName ?? '';
  }
  get icon(): string {
    return this.cost?.getItemIcon() ?? '';
  }

  get refId(): number {
    return this.clothing.refId;
  }
  get typeRefId(): number {
    return this.clothing.typeRefId;
  }
  get labelRefId(): number {
    return this.clothing.labelRefId;
  }
  get name(): string {
    return this.clothing.name;
  }
  get baseClothes(): number {
    return this.clothing.baseClothes;
  }
  get bg(): string {
    return this.clothing.bg;
  }
}

function find(shopItemId: number): readonly [ShopItemRef, Piece] | null {
  const row = ShopItemRefMgr.it.getShopItemRefById(shopItemId);
  const piece = row && ClothingRefMgr.it.rowOf(firstItemOfGoods(row)?.itemRefId ?? 0);
  return row && piece ? [row, piece] : null;
}
