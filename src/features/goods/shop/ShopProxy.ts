import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { getConstantRefNumber, getConstantRefValue } from '#data/ref/constants';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eShopId, eShopType, ShopItemBuyType } from '#framework/enums/shops';
import { StateProxy } from '#framework/facade/StateProxy';
import { gameHooks } from '#framework/hooks';
import { Language, type TextKey } from '#framework/Language';
import { request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { sendOnce } from '#framework/net/sendOnce';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdShopInfoRspMsg, CmdShopItemVO } from '#protocol/net';
import { ShopExchangeVO } from './ShopExchangeVO';
import {
  ShopItemPriceRefMgr,
  type ShopItemRef,
  ShopItemRefMgr,
  type ShopRef,
  ShopRefMgr,
  ShopRefreshRefMgr,
  shopItemUnitPrice,
} from './ShopRefs';
import { buyerConditions, FULL_PRICE, hasNewGoods, rankingsByCondition } from './ShopRules';
import { openShopViewById, openShopViewByType } from './ways';

/** Text keys by `buyType`: labels of the remaining stock and of the purchase limit. */
const LIMITS: Readonly<Record<number, readonly [stock: TextKey, limit: TextKey]>> = {
  [ShopItemBuyType.DAILY]: ['p30', 'xf67'],
  [ShopItemBuyType.LIFE_LONG]: ['p31', 'xf68'],
  [ShopItemBuyType.WEEKLY]: ['p32', 'xf69'],
  [ShopItemBuyType.MONTHLY]: ['p33', 'xf70'],
};

const hasRankIn =
  (board: number) =>
  (last: string): boolean => {
    const place = RankProxy.re.myRankVO(board)?.getRank() ?? 0;
    return place > 0 && place <= Number(last);
  };

function buyer() {
  const { level, vipLevel, arenaMaxRank } = GlobalData.player;
  return { level, vipLevel, arenaMaxRank, guildLevel: GuildProxy.re.level };
}

/** Purchase conditions by `purchaseAuthority`. Features can add more. Goods with an unknown condition stay locked. */
export const purchaseChecks: Record<number, (parameter: string) => boolean> = {
  ...Object.fromEntries(
    Object.entries(buyerConditions).map(([kind, holds]) => [kind, (parameter: string) => holds(buyer(), parameter)]),
  ),
  ...Object.fromEntries(Object.entries(rankingsByCondition).map(([kind, board]) => [kind, hasRankIn(board)])),
};

interface Shops {
  readonly known: Map<number, ShopExchangeVO>;
  wishTree: CmdShopInfoRspMsg | null;
  /** Id of the garment in the open detail dialog, or 0. Clothes shops show this garment first. */
  curShopDetailItemId: number;
}

const NOTHING_SOLD = { purchaseTimes: 0, discount: FULL_PRICE };

/** State and requests of all shops that sell items: their goods, and the player's purchases. */
export class ShopProxy extends StateProxy<Shops> {
  static override readonly NAME: string = 'ShopProxy';
  declare static readonly re: ShopProxy;

  protected fresh(): Shops {
    return { known: new Map(), wishTree: null, curShopDetailItemId: 0 };
  }

  readonly openShopViewByType = openShopViewByType;
  readonly openShopViewById = openShopViewById;

  requestShopInfo = (shopId: number) =>
    request(CmdCode.ShopInfo, { shopId }, (answer) => {
      UserLocalStore.setShopGetInfoTime(shopId, TimerUtils.timestampToSec(TimerUtils.serverTime));
      this.getShopExchangeVO(shopId).setCmdShopInfo(answer);
      if (shopId === eShopId.WishTreeShop) this.state.wishTree = answer;
    });

  /**
   * Reloads a shop after its goods or limits have changed. Retries once: the server may be busy, because all clients
   * reload at the same time.
   */
  renewShopInfo = (shopId: number) => retryRequest(() => this.requestShopInfo(shopId), 2);

  requestShopRefresh = (shopId: number) =>
    request(CmdCode.ShopRefresh, { shopId }, (answer) => this.getShopExchangeVO(shopId).setCmdShopInfo(answer));

  /**
   * Buys goods. Returns false if the player can't pay, after showing a message. Ignores the call while a purchase of
   * the same goods is pending.
   */
  requestShopPurchaseItem(shopId: number, shopItemRefId: number, count = 1): boolean {
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    if (!row || !Number.isInteger(count) || count < 1) return false;
    const cost = this.getCost(row, count);
    if (!ItemUtils.checkAndShowConsumeEnough(cost)) return false;
    if (cost.some((item) => item.count > this.getSpendable(item.itemRefId))) {
      gameHooks.showTips(Language.y63);
      return false;
    }
    void sendOnce(row, () =>
      request(CmdCode.ShopPurchaseItem, { shopId, shopItemRefId, count }, (answer) =>
        this.getShopExchangeVO(shopId).setCmdShopPurchaseItem(answer),
      ).catch((reason) => {
        // The purchase failed, probably because the goods have changed: reload the shop.
        void this.requestShopInfo(shopId);
        throw reason;
      }),
    );
    return true;
  }

  /** Price of the next `count` units, with today's discount. Some goods get more expensive with each purchase. */
  getPrice(row: ShopItemRef, count = 1): string {
    const sold = this.getShopExchangeVO(row.shopId).getCmdShopItemVO(row.id) ?? NOTHING_SOLD;
    return ShopItemPriceRefMgr.it.priceOf(row, sold, count);
  }

  getCost(row: ShopItemRef, count = 1): ItemVO[] {
    return ItemUtils.design2itemList(this.getPrice(row, count));
  }

  /** Amount of a currency that the player can spend in shops. Some coins are reserved for the caravan's travels. */
  getSpendable(itemId: number): number {
    const kept = itemId === eCURRENCY_INITIAL_TYPE.SILK_ROAD_COIN ? getConstantRefNumber('SILK_ROAD_RETAIN_MONEY') : 0;
    return Math.max(0, ItemUtils.getResItemNum(itemId) - kept);
  }

  // Shops, their goods and purchase conditions

  getShopExchangeVO(shopId: number): ShopExchangeVO {
    const shop = this.state.known.get(shopId) ?? new ShopExchangeVO();
    this.state.known.set(shopId, shop);
    return shop;
  }

  getWishTreeShopInfo(): CmdShopInfoRspMsg | null {
    return this.state.wishTree;
  }

  /** Sets the piece of clothing that clothes shops show first. */
  setShopDetailItemId(clothesId: number): void {
    this.state.curShopDetailItemId = clothesId;
  }

  getShopDetailItemId(): number {
    return this.state.curShopDetailItemId;
  }

  /** Whether the player already has the partner that a partner token (fragment) belongs to. */
  hasTalentByFragment(itemId: number): boolean {
    const talent = TalentUtil.getFragmentFindTalentRefId(itemId);
    return !!talent && TalentProxy.re.getTalentInfoVO(talent) !== null;
  }

  getShopRefs(shopType: number): ShopRef[] {
    return ShopRefMgr.it.shopRefDict().filter(({ parentId, isOpen }) => parentId === shopType && isOpen === 1);
  }

  getShopItems(shopId: number): ShopItemRef[] {
    return ShopItemRefMgr.it.getShopItems(shopId);
  }

  /** Ids of the rankings to load before the client can tell which goods of a shop are locked. */
  getBoards(shopId: number): number[] {
    const kinds = this.getShopItems(shopId).map(({ purchaseAuthority }) => purchaseAuthority);
    return [...new Set(kinds)].flatMap((kind) => rankingsByCondition[kind] ?? []);
  }

  /**
   * Number of times per day that the player can refresh the goods of a shop: for free if `kind` is 0, otherwise for a
   * price. VIP levels without a table row use the last row.
   */
  getShopRefreshCount(shopId: number, kind: number): number {
    const rows = ShopRefreshRefMgr.it.getShopRefreshRefs(shopId);
    const row = rows.find(({ vipRefId }) => vipRefId === GlobalData.player.vipLevel) ?? rows.at(-1);
    return (kind === 0 ? row?.freeRefreshCount : row?.itemRefreshCount) ?? 0;
  }

  isItemUnlock({ purchaseAuthority, parameter }: ShopItemRef): boolean {
    return purchaseChecks[purchaseAuthority]?.(parameter) ?? false;
  }

  /** Whether the player has to confirm a purchase. Prices below a limit for each currency need no confirmation. */
  buyDoubleCheck({ shopItemRefId }: CmdShopItemVO): boolean {
    const limits = ItemUtils.design2itemList(getConstantRefValue('ShopBuyDoubleCheckItemCost'));
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    return !(row ? this.getCost(row) : []).some(({ itemRefId, count }) =>
      limits.some((limit) => limit.itemRefId === itemRefId && count < limit.count),
    );
  }

  /** Whether a yes-or-no question is enough to confirm a purchase. Other purchases open a dialog with a count. */
  checkConfirmView(shopId: number, { shopItemRefId }: CmdShopItemVO): boolean {
    if (shopId !== eShopType.Talent && shopId !== eShopType.GiftShop) return false;
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    return !!row && shopItemUnitPrice(row)?.itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS;
  }

  /** Label before the number of units left, such as "每日限购:". Empty for goods without a limit. */
  getStockName({ amount, buyType }: ShopItemRef): string {
    const names = LIMITS[buyType];
    return names && amount > 0 ? `${Language[names[0]]}:` : '';
  }

  /** Label before the purchase limit of a pack or outfit event, such as "每日限购:". Empty without a limit. */
  getStockLimitsName({ amount = 1, buyType }: Pick<ShopItemRef, 'buyType'> & { readonly amount?: number }): string {
    const names = LIMITS[buyType];
    return names && amount > 0 ? `${Language[names[1]]}:` : '';
  }

  /** Whether a shop has changed its goods since the client last loaded them. */
  checkHasNewMark(shopId: number): boolean {
    const row = ShopRefMgr.it.getShopRefById(shopId);
    if (row?.isOpen !== 1 || row.showType !== 1) return false;
    const seen = UserLocalStore.getShopGetInfoTime(shopId) * Second;
    return hasNewGoods(row.refreshTimes, TimerUtils.getNowZeroPoint(), TimerUtils.serverTime, seen);
  }

  shopIsOpen(shopId: number): boolean {
    const row = ShopRefMgr.it.getShopRefById(shopId);
    return !!row && (!row.funcOpenId || OpenMgr.checkOpenId(row.funcOpenId));
  }

  // Paths of the badges on shop tabs and goods

  getShopLabelRPPath(shopId: number, prefix = ViewMgr.it.getMediator('ShopView')?.getRPPathPrefix()): string {
    const path = RPPathMgr.p2(ShopRefMgr.it.getShopRefById(shopId)?.parentId ?? 0, shopId);
    return prefix ? RPPathMgr.p2(prefix, path) : path;
  }

  getShopItemRPPath(shopItemId: number, prefix?: string): string {
    const shopId = ShopItemRefMgr.it.getShopItemRefById(shopItemId)?.shopId ?? 0;
    return RPPathMgr.p2(this.getShopLabelRPPath(shopId, prefix), shopItemId);
  }
}
