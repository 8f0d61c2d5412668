import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Vector } from '#framework/util/Vector';
import { SdkUtils } from '#platform/sdk/SdkUtils';
import type {
  CmdShopInfoRspMsg,
  CmdShopItemVO,
  CmdShopPurchaseItemRspMsg,
  CmdShopRefreshInfo,
  CmdShopRefreshRspMsg,
} from '#protocol/net';
import { ShopItemRefMgr } from './ShopRefs';
import { compareKeys, isSoldOut } from './ShopRules';

/** What the server last said of one shop. */
export class ShopExchangeVO {
  private items: readonly CmdShopItemVO[] = [];
  private refreshInfo: CmdShopRefreshInfo | null = null;
  private goods = Vector.create<CmdShopItemVO>();

  setCmdShopInfo({ item, refreshInfo }: CmdShopInfoRspMsg | CmdShopRefreshRspMsg): void {
    this.items = item;
    this.refreshInfo = refreshInfo;
    this.goods = Vector.create();
    for (const one of item) this.goods.set(one.shopItemRefId, one);
  }

  setCmdShopPurchaseItem({ item }: CmdShopPurchaseItemRspMsg): void {
    if (item) this.goods.set(item.shopItemRefId, item);
  }

  getItems(): readonly CmdShopItemVO[] {
    return this.items;
  }

  getCmdShopRefreshInfo(): CmdShopRefreshInfo | null {
    return this.refreshInfo;
  }

  getCmdShopItemVO(shopItemId: number): CmdShopItemVO | null {
    return this.goods.get(shopItemId);
  }

  /** What is sold out stands last. */
  getCmdShopItemVOs(): CmdShopItemVO[] {
    const place = ({ shopItemRefId: id, purchaseTimes }: CmdShopItemVO): readonly number[] => {
      const row = ShopItemRefMgr.it.getShopItemRefById(id);
      return [row && isSoldOut(row, purchaseTimes) ? 1 : 0, row?.sort ?? 0, id];
    };
    return this.goods
      .filter(({ shopItemRefId }) => !SdkUtils.hideRecharge || isSoldForGameMoney(shopItemRefId))
      .sort((a, b) => compareKeys(place(a), place(b)));
  }

  /** In tenths of the full price; 0 when nothing is known. */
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
