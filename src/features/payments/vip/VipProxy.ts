import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { sortRows } from '#data/ref/rows';
import { ActivityCopyPriceRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import { Minute, Second } from '#framework/constants';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdVipModuleChallengeCount } from '#protocol/net';
import { type VipLevelRef, VipLevelRefMgr, VipModuleChallengeCountRefMgr, vipItemLimits } from './VipRefs';
import { nextPrice } from './VipRules';

interface Vip {
  /**
   * VIP levels whose goods the player already has: the free gift (`free`), the gift for diamonds (`bought`), and the
   * pack for real money (`charged`).
   */
  free: number[];
  bought: number[];
  charged: number[];
  readonly counts: KeyedList<CmdVipModuleChallengeCount>;
  /** Time until which restored items aren't requested again after a failed request, in milliseconds since the epoch. */
  restsUntil: number;
}

/** VIP gifts, and items that are restored over time, such as postcards. The VIP level limits their purchase. */
export class VipProxy extends StateProxy<Vip> {
  static override readonly NAME: string = 'VipProxy';
  declare static readonly re: VipProxy;

  private isRequesting = false;

  protected fresh(): Vip {
    return { free: [], bought: [], charged: [], counts: new KeyedList(({ itemRefId }) => itemRefId), restsUntil: 0 };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.VipModuleChallengeCountBc, this, ({ countInfo }) => this.updateCount(countInfo));
    // Ignore duplicates: if the player has paid for a pack twice, the server sends two broadcasts.
    handleBroadcast(CmdCode.VipChargeGiftBc, this, ({ vipLevel }) => {
      if (!this.isBuyChargeGift(vipLevel)) this.state.charged.push(vipLevel);
    });
    clock.loop(Second, this, this.checkRestored);
  }

  override async dealOClock(): Promise<void> {
    await this.requestVipModuleChallengeCountList();
  }

  // VIP levels and gifts

  requestVipInfo = () =>
    request(CmdCode.VipInfo, null, ({ vipFreeGiftRewards, vipGiftRewards, vipChargeGiftRewards }) => {
      Object.assign(this.state, { free: vipFreeGiftRewards, bought: vipGiftRewards, charged: vipChargeGiftRewards });
    });

  requestVipBuyGift = (vipRefId: number, freeGift = false) =>
    request(CmdCode.VipBuyGift, { vipRefId, freeGift }, (answer) => {
      this.state[answer.freeGift ? 'free' : 'bought'].push(answer.vipRefId);
    });

  isTakeVipPackage = (level: number): boolean => this.state.free.includes(level);
  isBuyVipPackage = (level: number): boolean => this.state.bought.includes(level);
  isBuyChargeGift = (level: number): boolean => this.state.charged.includes(level);
  isOpenVipChargeGift = (): boolean => this.state.charged.length < VipLevelRefMgr.it.getVipLimitGiftSize();

  /** Row of a VIP level, by default the player's own level. */
  getVipRef = (level = GlobalData.player.vipLevel): VipLevelRef | null => VipLevelRefMgr.it.getVipLevelRefById(level);
  getMaxLevelId = (): number => VipLevelRefMgr.it.getAllRefs().at(-1)?.refId ?? 0;
  isMaxVipLevel = (): boolean => GlobalData.player.vipLevel >= this.getMaxLevelId();
  /** Highest VIP level that the game shows to the player. Rises with the player's own VIP level. */
  getMaxShowLevelId = (): number => this.getVipRef()?.maxShowLevel ?? this.getMaxLevelId();
  getAllShowVipRefs = (): VipLevelRef[] =>
    VipLevelRefMgr.it.getAllRefs().filter(({ refId }) => refId <= this.getMaxShowLevelId());

  // Items that are restored over time. Server messages call them `ModuleChallengeCount`.

  async requestVipModuleChallengeCountList(): Promise<void> {
    this.isRequesting = true;
    try {
      await request(CmdCode.VipModuleChallengeCountList, null, ({ countInfos }) => this.state.counts.fill(countInfos));
    } finally {
      this.isRequesting = false;
    }
  }

  requestVipBuyModuleChallengeCount = (itemRefId: number, count = 1) =>
    request(CmdCode.VipBuyModuleChallengeCount, { itemRefId, count }, ({ countInfo }) => this.updateCount(countInfo));

  /** Number of times that the player can still buy the item today, and the price of the next purchase. */
  getModuleLeftBuyCount(itemId: number): { readonly count: number; readonly cost: readonly ItemVO[] } {
    const record = this.state.counts.get(itemId);
    const row = vipItemLimits(GlobalData.player.vipLevel, itemId);
    if (!record || !row) return { count: 0, cost: [] };
    const price = nextPrice(
      ActivityCopyPriceRefMgr.it.getActivityCopyPriceRefList(),
      row.priceType,
      record.dailyBuyCount,
    );
    return { count: row.canBuyLimit - record.dailyBuyCount, cost: ItemUtils.design2itemList(price?.cost) };
  }

  getMoreWithVip(itemId: number): { readonly level: number; readonly more: number } | null {
    const { vipLevel } = GlobalData.player;
    const own = vipItemLimits(vipLevel, itemId)?.canBuyLimit ?? 0;
    const next = sortRows(VipModuleChallengeCountRefMgr.it.getAllRefs()).find(
      (row) => row.itemRefId === itemId && row.refId > vipLevel && row.canBuyLimit > own,
    );
    return next ? { level: next.refId, more: next.canBuyLimit - own } : null;
  }

  isHaveBuyCount = (itemId: number): boolean => this.getModuleLeftBuyCount(itemId).count > 0;
  getItemBuyCountInfo = (itemId: number): CmdVipModuleChallengeCount | undefined => this.state.counts.get(itemId);
  getItemBuyCountInfoNum = (itemId: number): number => this.getItemBuyCountInfo(itemId)?.dailyBuyCount ?? 0;
  getModuleLeftRestoreTime = (itemId: number): number =>
    longToNumber(this.getItemBuyCountInfo(itemId)?.nextRestoreTime);

  /**
   * Updates how often an item was bought and when it is restored. Ignores items of game features that are still locked.
   */
  private updateCount(record: CmdVipModuleChallengeCount | null | undefined): void {
    if (record && this.state.counts.has(record.itemRefId)) this.state.counts.patch([record]);
  }

  /** Requests the restored items when the countdown of an item has ended. After a refusal, waits a minute. */
  private checkRestored(): void {
    const { state } = this;
    const now = TimerUtils.serverTime;
    if (this.isRequesting || now < state.restsUntil) return;
    const isBack = ({ itemRefId }: CmdVipModuleChallengeCount): boolean => {
      const time = this.getModuleLeftRestoreTime(itemRefId);
      return time > 0 && time < now;
    };
    if (!state.counts.all.some(isBack)) return;
    this.requestVipModuleChallengeCountList().catch(() => {
      state.restsUntil = now + Minute;
    });
  }
}
