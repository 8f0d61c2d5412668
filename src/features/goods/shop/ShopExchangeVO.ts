import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Keyed } from '#framework/util/Keyed';
import { TimerUtils } from '#framework/util/TimerUtils';
import { SdkUtils } from '#platform/sdk/SdkUtils';
import {
  type CmdShopInfoRspMsg,
  type CmdShopItemVO,
  type CmdShopPurchaseItemRspMsg,
  CmdShopRefreshInfo,
} from '#protocol/net';
import { ShopItemRefMgr } from './ShopRefs';
import { compareKeys, isSoldOut } from './ShopRules';

type Stock = Pick<CmdShopInfoRspMsg, 'item' | 'refreshInfo'>;

/** What the server last said of one shop. */
export class ShopExchangeVO {
  private stock: Stock = { item: [], refreshInfo: null };
  /** When it said so; 0 for never. */
  time = 0;
  private readonly goods = new Keyed<CmdShopItemVO>(({ shopItemRefId }) => shopItemRefId);

  /** While she has asked for no other goods, a server may send no count of that. */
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

  /** Counts of another day may have ended since. */
  get isOfToday(): boolean {
    return TimerUtils.zeroPoint(this.time) === TimerUtils.getNowZeroPoint();
  }

  /** Before anything was bought. */
  getItems(): readonly CmdShopItemVO[] {
    return this.stock.item;
  }

  getCmdShopRefreshInfo(): CmdShopRefreshInfo | null {
    return this.stock.refreshInfo;
  }

  getCmdShopItemVO(shopItemId: number): CmdShopItemVO | null {
    return this.goods.get(shopItemId) ?? null;
  }

  /** What is sold out stands last. */
  getCmdShopItemVOs(): CmdShopItemVO[] {
    const place = ({ shopItemRefId: id, purchaseTimes }: CmdShopItemVO): readonly number[] => {
      const row = ShopItemRefMgr.it.getShopItemRefById(id);
      return [row && isSoldOut(row, purchaseTimes) ? 1 : 0, row?.sort ?? 0, id];
    };
    return this.goods.all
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
