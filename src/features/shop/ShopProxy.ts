import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { getConstantRefValue } from '#data/ref/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eShopType, ShopItemBuyType } from '#framework/enums/shops';
import { proxyOf } from '#framework/facade/BaseProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { Language, type TextKey } from '#framework/Language';
import { request } from '#framework/net/request';
import { sendOnce } from '#framework/net/sendOnce';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdShopItemVO } from '#protocol/net';
import { OpenMgr } from '../funcOpen/OpenMgr';
import { ShopExchangeVO } from './ShopExchangeVO';
import { firstPrice, type ShopItemRef, ShopItemRefMgr, type ShopRef, ShopRefMgr, ShopRefreshRefMgr } from './ShopRefs';
import { isNews } from './ShopRules';
import { openShopViewById, openShopViewByType } from './ways';

/** What a limited stock and its limit are called. */
const LIMITS: Readonly<Record<number, readonly [stock: TextKey, limit: TextKey]>> = {
  [ShopItemBuyType.DAILY]: ['p30', 'xf67'],
  [ShopItemBuyType.LIFE_LONG]: ['p31', 'xf68'],
  [ShopItemBuyType.WEEKLY]: ['p32', 'xf69'],
  [ShopItemBuyType.MONTHLY]: ['p33', 'xf70'],
};

/** By `purchaseAuthority`; what is missing here stays locked. */
const UNLOCKS: Readonly<Record<number, (parameter: string) => boolean>> = {
  1(range) {
    const [from = 0, to = 0] = range.split('_').map(Number);
    return GlobalData.player.level >= from && GlobalData.player.level <= to;
  },
  2: (level) => GlobalData.player.vipLevel >= Number(level),
  4: (rank) => GlobalData.player.arenaMaxRank <= Number(rank),
};

/** Every shop that sells items: what it has today, and what was bought there. */
export class ShopProxy extends StateProxy<Map<number, ShopExchangeVO>> {
  static override readonly NAME: string = 'ShopProxy';

  static get re(): ShopProxy {
    return proxyOf(this);
  }

  protected fresh(): Map<number, ShopExchangeVO> {
    return new Map();
  }

  // The way in, for every feature that has a shop
  readonly openShopViewByType = openShopViewByType;
  readonly openShopViewById = openShopViewById;

  // Requests

  requestShopInfo = (shopId: number) =>
    request(CmdCode.ShopInfo, { shopId }, (answer) => {
      UserLocalStore.setShopGetInfoTime(shopId, TimerUtils.timestampToSec(TimerUtils.serverTime));
      this.getShopExchangeVO(shopId).setCmdShopInfo(answer);
    });

  requestShopRefresh = (shopId: number) =>
    request(CmdCode.ShopRefresh, { shopId }, (answer) => this.getShopExchangeVO(shopId).setCmdShopInfo(answer));

  /** False when the client refuses; the player has been told why. While the same goods are being bought, once is enough. */
  requestShopPurchaseItem(
    shopId: number,
    shopItemRefId: number,
    count = 1,
    factor = 1,
    unitCost: readonly ItemVO[] = [],
  ): boolean {
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    if (!row || count === 0) return false;
    const cost = unitCost.length > 0 ? unitCost : row.price;
    if (!ItemUtils.checkAndShowConsumeEnough(cost, count, factor)) return false;
    void sendOnce(row, () =>
      request(CmdCode.ShopPurchaseItem, { shopId, shopItemRefId, count }, (answer) =>
        this.getShopExchangeVO(shopId).setCmdShopPurchaseItem(answer),
      ),
    );
    return true;
  }

  // What there is

  getShopExchangeVO(shopId: number): ShopExchangeVO {
    const known = this.state.get(shopId) ?? new ShopExchangeVO();
    this.state.set(shopId, known);
    return known;
  }

  getShopRefs(shopType: number): ShopRef[] {
    return ShopRefMgr.it.shopRefDict().filter(({ parentId, isOpen }) => parentId === shopType && isOpen === 1);
  }

  getShopItems(shopId: number): ShopItemRef[] {
    return ShopItemRefMgr.it.getShopItems(shopId);
  }

  /** Kind 0 is free. Without a row for the player's VIP level, the last one counts. */
  getShopRefreshCount(shopId: number, kind: number): number {
    const rows = ShopRefreshRefMgr.it.getShopRefreshRefs(shopId);
    const row = rows.find(({ vipRefId }) => vipRefId === GlobalData.player.vipLevel) ?? rows.at(-1);
    return (kind === 0 ? row?.freeRefreshCount : row?.itemRefreshCount) ?? 0;
  }

  isItemUnlock({ purchaseAuthority, parameter }: ShopItemRef): boolean {
    return UNLOCKS[purchaseAuthority]?.(parameter) ?? false;
  }

  /** Whether to ask before it is bought: not for what costs less than the table's limit for its currency. */
  buyDoubleCheck({ shopItemRefId }: CmdShopItemVO): boolean {
    const limits = ItemUtils.design2itemList(getConstantRefValue('ShopBuyDoubleCheckItemCost'));
    const price = ItemUtils.design2itemList(ShopItemRefMgr.it.getShopItemRefById(shopItemRefId)?.price);
    return !price.some(({ itemRefId, count }) =>
      limits.some((limit) => limit.itemRefId === itemRefId && count < limit.count),
    );
  }

  /** Whether to ask as for a pack, without a choice of the count. */
  checkConfirmView(shopId: number, { shopItemRefId }: CmdShopItemVO): boolean {
    if (shopId !== eShopType.Talent && shopId !== eShopType.GiftShop) return false;
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    return !!row && firstPrice(row)?.itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS;
  }

  /** "Today's stock:"; nothing for goods without a limit. */
  getStockName({ buyType }: ShopItemRef): string {
    const names = LIMITS[buyType];
    return names ? `${Language[names[0]]}:` : '';
  }

  getStockLimitsName({ buyType }: ShopItemRef): string {
    const names = LIMITS[buyType];
    return names ? `${Language[names[1]]}:` : '';
  }

  /** Goods that the player has not seen yet. */
  checkHasNewMark(shopId: number): boolean {
    const row = ShopRefMgr.it.getShopRefById(shopId);
    if (row?.isOpen !== 1 || row.showType !== 1) return false;
    const seen = UserLocalStore.getShopGetInfoTime(shopId) * TimerUtils.seconds;
    return isNews(row.refreshTimes, TimerUtils.getNowZeroPoint(), TimerUtils.serverTime, seen);
  }

  shopIsOpen(shopId: number): boolean {
    const row = ShopRefMgr.it.getShopRefById(shopId);
    return !!row && (!row.funcOpenId || OpenMgr.checkOpenId(row.funcOpenId));
  }

  // Badges in the shop view

  getShopLabelRPPath(shopId: number, prefix = ViewMgr.it.getMediator('ShopView')?.getRPPathPrefix()): string {
    const path = RPPathMgr.p2(ShopRefMgr.it.getShopRefById(shopId)?.parentId ?? 0, shopId);
    return prefix ? RPPathMgr.p2(prefix, path) : path;
  }

  getShopItemRPPath(shopItemId: number, prefix?: string): string {
    const shopId = ShopItemRefMgr.it.getShopItemRefById(shopItemId)?.shopId ?? 0;
    return RPPathMgr.p2(this.getShopLabelRPPath(shopId, prefix), shopItemId);
  }
}
