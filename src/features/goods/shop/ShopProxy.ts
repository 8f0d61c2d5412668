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
  firstPrice,
  ShopItemPriceRefMgr,
  type ShopItemRef,
  ShopItemRefMgr,
  type ShopRef,
  ShopRefMgr,
  ShopRefreshRefMgr,
} from './ShopRefs';
import { boardsAsked, conditions, FULL_PRICE, isNews } from './ShopRules';
import { openShopViewById, openShopViewByType } from './ways';

/** What a limited stock and its limit are called. */
const LIMITS: Readonly<Record<number, readonly [stock: TextKey, limit: TextKey]>> = {
  [ShopItemBuyType.DAILY]: ['p30', 'xf67'],
  [ShopItemBuyType.LIFE_LONG]: ['p31', 'xf68'],
  [ShopItemBuyType.WEEKLY]: ['p32', 'xf69'],
  [ShopItemBuyType.MONTHLY]: ['p33', 'xf70'],
};

const placeOn =
  (board: number) =>
  (last: string): boolean => {
    const place = RankProxy.re.myRankVO(board)?.getRank() ?? 0;
    return place > 0 && place <= Number(last);
  };

function buyer() {
  const { level, vipLevel, arenaMaxRank } = GlobalData.player;
  return { level, vipLevel, arenaMaxRank, guildLevel: GuildProxy.re.level };
}

/** By `purchaseAuthority`; what is missing here stays locked. Features whose conditions goods ask for add them. */
export const unlocks: Record<number, (parameter: string) => boolean> = {
  ...Object.fromEntries(
    Object.entries(conditions).map(([kind, holds]) => [kind, (parameter: string) => holds(buyer(), parameter)]),
  ),
  ...Object.fromEntries(Object.entries(boardsAsked).map(([kind, board]) => [kind, placeOn(board)])),
};

interface Shops {
  readonly known: Map<number, ShopExchangeVO>;
  wishTree: CmdShopInfoRspMsg | null;
  /** The piece of clothes that its dialog shows; 0 when none is open. */
  curShopDetailItemId: number;
}

const NOTHING_SOLD = { purchaseTimes: 0, discount: FULL_PRICE };

/** Every shop that sells items: what it has today, and what was bought there. */
export class ShopProxy extends StateProxy<Shops> {
  static override readonly NAME: string = 'ShopProxy';
  declare static readonly re: ShopProxy;

  protected fresh(): Shops {
    return { known: new Map(), wishTree: null, curShopDetailItemId: 0 };
  }

  // The way in, for every feature that has a shop
  readonly openShopViewByType = openShopViewByType;
  readonly openShopViewById = openShopViewById;

  // Requests

  requestShopInfo = (shopId: number) =>
    request(CmdCode.ShopInfo, { shopId }, (answer) => {
      UserLocalStore.setShopGetInfoTime(shopId, TimerUtils.timestampToSec(TimerUtils.serverTime));
      this.getShopExchangeVO(shopId).setCmdShopInfo(answer);
      if (shopId === eShopId.WishTreeShop) this.state.wishTree = answer;
    });

  /** For the goods or limits of a new time, when everybody asks at once. */
  renewShopInfo = (shopId: number) => retryRequest(() => this.requestShopInfo(shopId), 2);

  requestShopRefresh = (shopId: number) =>
    request(CmdCode.ShopRefresh, { shopId }, (answer) => this.getShopExchangeVO(shopId).setCmdShopInfo(answer));

  /** False when the client refuses; the player has been told why. While the same goods are being bought, once is enough. */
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
        // Most often the goods have changed since she was shown them.
        void this.requestShopInfo(shopId);
        throw reason;
      }),
    );
    return true;
  }

  // Prices

  /** What so many more cost today: after those that she has bought already, and with the discount. */
  getPrice(row: ShopItemRef, count = 1): string {
    const sold = this.getShopExchangeVO(row.shopId).getCmdShopItemVO(row.id) ?? NOTHING_SOLD;
    return ShopItemPriceRefMgr.it.priceOf(row, sold, count);
  }

  getCost(row: ShopItemRef, count = 1): ItemVO[] {
    return ItemUtils.design2itemList(this.getPrice(row, count));
  }

  /** How much of a currency shops may take: the caravan needs some of its coins to travel. */
  getSpendable(itemId: number): number {
    const kept = itemId === eCURRENCY_INITIAL_TYPE.SILK_ROAD_COIN ? getConstantRefNumber('SILK_ROAD_RETAIN_MONEY') : 0;
    return Math.max(0, ItemUtils.getResItemNum(itemId) - kept);
  }

  // What there is

  getShopExchangeVO(shopId: number): ShopExchangeVO {
    const shop = this.state.known.get(shopId) ?? new ShopExchangeVO();
    this.state.known.set(shopId, shop);
    return shop;
  }

  getWishTreeShopInfo(): CmdShopInfoRspMsg | null {
    return this.state.wishTree;
  }

  /** The clothes shops begin with this piece. */
  setShopDetailItemId(clothesId: number): void {
    this.state.curShopDetailItemId = clothesId;
  }

  getShopDetailItemId(): number {
    return this.state.curShopDetailItemId;
  }

  /** The partner whose token this is works for her already. */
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

  /** The boards that must be known before it can be said what a shop sells her. */
  getBoards(shopId: number): number[] {
    const kinds = this.getShopItems(shopId).map(({ purchaseAuthority }) => purchaseAuthority);
    return [...new Set(kinds)].flatMap((kind) => boardsAsked[kind] ?? []);
  }

  /** Kind 0 is free. Without a row for the player's VIP level, the last one counts. */
  getShopRefreshCount(shopId: number, kind: number): number {
    const rows = ShopRefreshRefMgr.it.getShopRefreshRefs(shopId);
    const row = rows.find(({ vipRefId }) => vipRefId === GlobalData.player.vipLevel) ?? rows.at(-1);
    return (kind === 0 ? row?.freeRefreshCount : row?.itemRefreshCount) ?? 0;
  }

  isItemUnlock({ purchaseAuthority, parameter }: ShopItemRef): boolean {
    return unlocks[purchaseAuthority]?.(parameter) ?? false;
  }

  /** Whether to ask before it is bought: not for what costs less than the table's limit for its currency. */
  buyDoubleCheck({ shopItemRefId }: CmdShopItemVO): boolean {
    const limits = ItemUtils.design2itemList(getConstantRefValue('ShopBuyDoubleCheckItemCost'));
    const row = ShopItemRefMgr.it.getShopItemRefById(shopItemRefId);
    return !(row ? this.getCost(row) : []).some(({ itemRefId, count }) =>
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
  getStockName({ amount, buyType }: ShopItemRef): string {
    const names = LIMITS[buyType];
    return names && amount > 0 ? `${Language[names[0]]}:` : '';
  }

  /** "Each day at most:" */
  getStockLimitsName({ amount = 1, buyType }: Pick<ShopItemRef, 'buyType'> & { readonly amount?: number }): string {
    const names = LIMITS[buyType];
    return names && amount > 0 ? `${Language[names[1]]}:` : '';
  }

  /** Goods that the player has not seen yet. */
  checkHasNewMark(shopId: number): boolean {
    const row = ShopRefMgr.it.getShopRefById(shopId);
    if (row?.isOpen !== 1 || row.showType !== 1) return false;
    const seen = UserLocalStore.getShopGetInfoTime(shopId) * Second;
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
