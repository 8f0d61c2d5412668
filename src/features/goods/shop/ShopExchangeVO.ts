import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { KeyedList } from '#framework/util/KeyedList';
import { TimerUtils } from '#framework/util/TimerUtils';
import { SdkUtils } from '#platform/sdk/SdkUtils';
import {
  type CmdShopInfoRspMsg,
  type CmdShopItemVO,
  type CmdShopPurchaseItemRspMsg,
  CmdShopRefreshInfo,
} from '#protocol/net';
import { ShopItemRefMgr } from './ShopRefs';
import { compareSortKeys, isSoldOut } from './ShopRules';

type Stock = Pick<CmdShopInfoRspMsg, 'item' | 'refreshInfo'>;

/** Goods and refreshes of a shop, as last reported by the server. Used for all shops, despite its name. */
export class ShopExchangeVO {
  private stock: Stock = { item: [], refreshInfo: null };
  /** Server time of the last response that contained all goods, in milliseconds; 0 before the first one. */
  time = 0;
  private readonly goods = new KeyedList<CmdShopItemVO>(({ shopItemRefId }) => shopItemRefId);

  /** `refreshInfo` may be missing while the player hasn't refreshed the goods. */
  setCmdShopInfo({ item, refreshInfo }: Stock): void {
    this.stock = { item, refreshInfo: refreshInfo ?? new CmdShopRefreshInfo() };
    this.time = TimerUtils.serverTime;
    this.goods.fill(item);
  }

  setCmdShopPurchaseItem({ item }: CmdShopPurchaseItemRspMsg): void {
    if (item) this.goods.patch([item]);
  }

  get isKnown(): boolean {
    return this.time > 0;
  }

  /** Whether the goods were loaded today. If not, daily purchase limits have been reset since then. */
  get isOfToday(): boolean {
    return TimerUtils.zeroPoint(this.time) === TimerUtils.getNowZeroPoint();
  }

  /** Goods as last loaded, unsorted. `getCmdShopItemVOs` sorts them and includes the latest purchase counts. */
  getItems(): readonly CmdShopItemVO[] {
    return this.stock.item;
  }

  getCmdShopRefreshInfo(): CmdShopRefreshInfo | null {
    return this.stock.refreshInfo;
  }

  getCmdShopItemVO(shopItemId: number): CmdShopItemVO | null {
    return this.goods.get(shopItemId) ?? null;
  }

  /**
   * Goods to show, sold-out ones last. While the game hides real-money purchases, only includes goods that have a price
   * in other currencies than diamonds.
   */
  getCmdShopItemVOs(): CmdShopItemVO[] {
    const place = ({ shopItemRefId: id, purchaseTimes }: CmdShopItemVO): readonly number[] => {
      const row = ShopItemRefMgr.it.getShopItemRefById(id);
      return [row && isSoldOut(row, purchaseTimes) ? 1 : 0, row?.sort ?? 0, id];
    };
    return this.goods.all
      .filter(({ shopItemRefId }) => !SdkUtils.hideRecharge || isSoldForGameMoney(shopItemRefId))
      .sort((a, b) => compareSortKeys(place(a), place(b)));
  }

  /** Price in tenths of the full price: 8 means that the player pays 80 %. 0 if unknown. */
  getDiscount(shopItemId: number): number {
    return Math.max(0, this.getCmdShopItemVO(shopItemId)?.discount ?? 0) / 1000;
  }

  getPurchaseTimes(shopItemId: number): number {
    return this.getCmdShopItemVO(shopItemId)?.purchaseTimes ?? 0;
  }

  getSurplusCount(shopItemId: number): number {
    return (ShopItemRefMgr.it.getShopItemRefById(shopItemId)?.amount ?? 0) - this.getPurchaseTimes(shopItemId);
  }
}

function isSoldForGameMoney(shopItemId: number): boolean {
  const price = ShopItemRefMgr.it.getShopItemRefById(shopItemId)?.price ?? '';
  return price !== '' && !price.includes(`_${eCURRENCY_INITIAL_TYPE.DIAMONDS}_`);
}
