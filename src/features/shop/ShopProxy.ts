import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { getConstantRefValue } from '#data/ref/constants';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import type { Node } from '#engine/Node';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eShopId, eShopType, ShopItemBuyType } from '#framework/enums/shops';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language, type TextKey } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { sendOnce } from '#framework/net/sendOnce';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import { bindTap } from '#kit/dialog/bindTap';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, type CmdShopItemVO } from '#protocol/net';
import { OpenMgr } from '../funcOpen/OpenMgr';
import { ShopExchangeVO } from './ShopExchangeVO';
import { firstPrice, type ShopItemRef, ShopItemRefMgr, type ShopRef, ShopRefMgr, ShopRefreshRefMgr } from './ShopRefs';
import { isNews } from './ShopRules';
import { ShopExchangeView } from './view/ShopExchangeView';
import { ShopView } from './view/ShopView';

const { ClothesShop, ColouredGlaze, DiamondShopSecondPage } = eShopId;
/** What they sell is worth a popup. */
const WITH_POPUP: readonly number[] = [
  eShopId.SoulmateClothesShop1,
  eShopId.SoulmateClothesShop2,
  eShopId.SoulmateClothesShop3,
  eShopId.SoulmateClothesShop4,
  ClothesShop,
  ColouredGlaze,
  DiamondShopSecondPage,
];

const { DAILY, LIFE_LONG, WEEKLY, MONTHLY } = ShopItemBuyType;
const STOCK_NAMES: Readonly<Record<number, TextKey>> = {
  [DAILY]: 'p30',
  [LIFE_LONG]: 'p31',
  [WEEKLY]: 'p32',
  [MONTHLY]: 'p33',
};
const LIMIT_NAMES: Readonly<Record<number, TextKey>> = {
  [DAILY]: 'xf67',
  [LIFE_LONG]: 'xf68',
  [WEEKLY]: 'xf69',
  [MONTHLY]: 'xf70',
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
export class ShopProxy extends BaseProxy {
  static override readonly NAME: string = 'ShopProxy';

  static get re(): ShopProxy {
    return proxyOf(this);
  }

  private readonly shops = new Map<number, ShopExchangeVO>();

  override clear(): void {
    this.shops.clear();
  }

  // Requests

  async requestShopInfo(shopId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.ShopInfo, { shopId });
    UserLocalStore.setShopGetInfoTime(shopId, TimerUtils.timestampToSec(TimerUtils.serverTime));
    this.getShopExchangeVO(shopId).setCmdShopInfo(answer);
    AppFacade.it.sendNotification(CmdCode.ShopInfo, answer);
  }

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
    void sendOnce(row, () => this.purchase(shopId, shopItemRefId, count));
    return true;
  }

  private async purchase(shopId: number, shopItemRefId: number, count: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.ShopPurchaseItem, { shopId, shopItemRefId, count });
    const reward = ItemUtils.server2itemList(answer.reward);
    if (reward[0]?.itemType !== CmdItemType.talentReward) {
      if (WITH_POPUP.includes(shopId)) UIHelper.showRewardView(reward, null, null, true, '', false);
      else UIHelper.showTipsItemRewards(reward);
    }
    this.getShopExchangeVO(shopId).setCmdShopPurchaseItem(answer);
    AppFacade.it.sendNotification(CmdCode.ShopPurchaseItem, answer);
  }

  async requestShopRefresh(shopId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.ShopRefresh, { shopId });
    this.getShopExchangeVO(shopId).setCmdShopInfo(answer);
    AppFacade.it.sendNotification(CmdCode.ShopRefresh, answer);
  }

  // What there is

  getShopExchangeVO(shopId: number): ShopExchangeVO {
    const known = this.shops.get(shopId) ?? new ShopExchangeVO();
    this.shops.set(shopId, known);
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
    const key = STOCK_NAMES[buyType];
    return key ? `${Language[key]}:` : '';
  }

  getStockLimitsName({ buyType }: ShopItemRef): string {
    const key = LIMIT_NAMES[buyType];
    return key ? `${Language[key]}:` : '';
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

  getShopLabelRPPath(shopId: number, prefix = openPrefix()): string {
    const path = RPPathMgr.p2(ShopRefMgr.it.getShopRefById(shopId)?.parentId ?? 0, shopId);
    return prefix ? RPPathMgr.p2(prefix, path) : path;
  }

  getShopItemRPPath(shopItemId: number, prefix?: string): string {
    const shopId = ShopItemRefMgr.it.getShopItemRefById(shopItemId)?.shopId ?? 0;
    return RPPathMgr.p2(this.getShopLabelRPPath(shopId, prefix), shopItemId);
  }

  // The way in

  openShopViewByType(shopType: number, from = '', rpPathPrefix = '', tapped?: Node): void {
    const shops = this.getShopRefs(shopType);
    if (shops.length === 0) gameHooks.showTips(`${Language.p28}id = ${shopType}`);
    else if (shops.some(({ funcOpenId }) => OpenMgr.checkOpenId(funcOpenId))) {
      if (tapped) bindTap(tapped, ShopView.NAME);
      ViewMgr.it.push(ShopView, [shopType, null, from, rpPathPrefix]);
    } else gameHooks.showTips(FunctionOpenRefMgr.it.getFunctionOpenRefById(shops.at(-1)!.funcOpenId)?.desc ?? '');
  }

  /** With an item, its purchase begins at once. */
  openShopViewById(shopId: number, tapped?: Node | null, itemId?: number): void {
    const shop = ShopRefMgr.it.getShopRefById(shopId);
    if (!shop) gameHooks.showTips(`${Language.p29}id = ${shopId}`);
    else if (OpenMgr.checkTipsOpen(shop.funcOpenId)) {
      if (tapped) bindTap(tapped, ShopExchangeView.NAME);
      ViewMgr.it.push(ShopExchangeView, itemId ? [shopId, itemId] : [shopId]);
    }
  }
}

const openPrefix = (): string =>
  (ViewMgr.it.getMediator(ShopView.NAME) as ShopView | undefined)?.getRPPathPrefix() ?? '';
