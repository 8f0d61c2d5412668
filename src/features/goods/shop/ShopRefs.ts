import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eActivityCopyPrice } from '#framework/enums/activities';
import { eShopId, eShopRefreshType } from '#framework/enums/shops';
import { singleton } from '#framework/singleton';
import { longToNumber } from '#framework/util/longToNumber';
import { FULL_PRICE, purchaseCost } from './ShopRules';
import { shopItemPriceRef, shopItemRef, shopRef, shopRefreshRef } from './tables';

export type ShopRef = RowOf<typeof shopRef>;
export type ShopItemRef = RowOf<typeof shopItemRef>;
export type ShopItemPriceRef = RowOf<typeof shopItemPriceRef>;
export type ShopRefreshRef = RowOf<typeof shopRefreshRef>;

/** Shops that sell single pieces of clothing. They have a view of their own, `ColouredGlazeView`. */
export const CLOTHES_PIECE_SHOPS: readonly number[] = [eShopId.ColouredGlaze, eShopId.buildingStarShop];

export class ShopRefMgr extends refs(shopRef, { id: 'rowOf', all: 'shopRefDict' }) {
  static override get it(): ShopRefMgr {
    return singleton(this);
  }

  /** Returns a shop's row, with default refresh settings for clothes shops that allow refreshes but set none. */
  getShopRefById(id: number): ShopRef | null {
    const row = this.rowOf(id);
    if (!row || !CLOTHES_PIECE_SHOPS.includes(id) || ShopRefreshRefMgr.it.getShopRefreshRefs(id).length === 0)
      return row;
    const refreshTimes = row.refreshTimes || '0';
    const refreshCostSort = row.refreshCostSort || `${eActivityCopyPrice.colouredGlaze}`;
    return { ...row, type: eShopRefreshType.Random, refreshTimes, refreshCostSort };
  }

  /** Unlocked shops with the given value of `isExchange`. 1 stands for shops with a tab in the exchange view. */
  getExchange(flag: number): ShopRef[] {
    const hasGuild = longToNumber(GlobalData.player.guildId) > 0;
    return this.shopRefDict().filter(
      ({ id, isExchange, funcOpenId }) =>
        isExchange === flag && (id !== eShopId.GuildShop || hasGuild) && OpenMgr.checkOpenId(funcOpenId),
    );
  }
}

export class ShopItemRefMgr extends refs(shopItemRef, {
  id: 'getShopItemRefById',
  all: 'shopItemRefDict',
  by: { getShopItems: 'shopId' },
}) {
  static override get it(): ShopItemRefMgr {
    return singleton(this);
  }

  getShopItemByItemId(shopId: number, itemId: number): ShopItemRef | null {
    return this.getShopItems(shopId).find((row) => firstItemOfGoods(row)?.itemRefId === itemId) ?? null;
  }
}

export class ShopItemPriceRefMgr extends refs(shopItemPriceRef, {
  id: 'getShopItemPriceRefByKey',
  all: 'shopItemPriceRefDict',
  by: { tiersOf: 'shopItemId' },
}) {
  static override get it(): ShopItemPriceRefMgr {
    return singleton(this);
  }

  isFixedPriceShopItem(shopItemId: number): boolean {
    return this.tiersOf(shopItemId).length === 0;
  }

  /** Price of the next `count` units after `bought` purchases, without a discount. */
  calcBuyShopItemCost(row: ShopItemRef, bought: number, count: number): ItemVO[] {
    return ItemUtils.design2itemList(this.priceOf(row, { purchaseTimes: bought, discount: FULL_PRICE }, count));
  }

  priceOf({ id, price }: ShopItemRef, sold: Parameters<typeof purchaseCost>[1], count: number): string {
    return purchaseCost({ price, tiers: this.tiersOf(id) }, sold, count);
  }
}

export class ShopRefreshRefMgr extends refs(shopRefreshRef, {
  id: 'getShopRefreshRefByKey',
  all: 'shopRefreshRefDict',
}) {
  static override get it(): ShopRefreshRefMgr {
    return singleton(this);
  }

  getShopRefreshRefById(shopId: number, vipLevel: number): ShopRefreshRef | null {
    return this.getShopRefreshRefByKey(`${shopId}_${vipLevel}`);
  }

  getShopRefreshRefs(shopId: number): ShopRefreshRef[] {
    return this.shopRefreshRefDict()
      .filter(({ shopRefId }) => shopRefId === shopId)
      .sort((a, b) => a.id - b.id);
  }
}

/** First item that the player gets for one unit. Only packs contain several items. */
export const firstItemOfGoods = ({ item }: ShopItemRef): ItemVO | undefined => ItemUtils.design2itemList(item)[0];
/** Price of one unit without discounts. If the price has several currencies, returns only the first. */
export const shopItemUnitPrice = ({ price }: ShopItemRef): ItemVO | undefined => ItemUtils.design2itemList(price)[0];
