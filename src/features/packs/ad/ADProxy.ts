import { dataHooks } from '#data/hooks';
import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { Second } from '#framework/constants';
import { StateProxy } from '#framework/facade/StateProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { sendOnce } from '#framework/net/sendOnce';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { readReply } from '#platform/sdk/readReply';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import type { CmdAdRewardVO } from '#protocol/net';
import { ADRewardRefMgr } from './ADRewardRefMgr';

interface VideoState {
  readonly seen: KeyedList<CmdAdRewardVO>;
  /** Id of the rewarded video that is playing now. 0 if none is playing. */
  watching: number;
}

/** Rewarded videos: advertisements that the player watches for a reward. Each has a daily limit and a cooldown. */
export class ADProxy extends StateProxy<VideoState> {
  static override readonly NAME: string = 'ADProxy';
  declare static readonly re: ADProxy;
  static readonly ADDiamond = 1;
  static readonly ADInvestmentCount = 2;
  static readonly ADGlobalTalentCount = 3;
  static readonly ADOneYuanBuyFreeGift = 4;
  static readonly ADTalentShopRefresh = 5;
  static readonly ADWish = 6;
  static readonly CUOSHANGMENGPIAO = 7;

  protected fresh(): VideoState {
    return { seen: new KeyedList(({ refId }) => refId), watching: 0 };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.AdRewardBc, this, ({ vo }) => this.storeRecord(vo));
  }

  override async dealOClock(): Promise<void> {
    await this.requestADInfo();
  }

  requestADInfo = () => request(CmdCode.AdRewardInfo, null, ({ list }) => this.state.seen.fill(list));

  requestAdRewardWatch = (refId: number, showReward = true) =>
    request(CmdCode.AdRewardWatch, { refId }, ({ vo, reward }) => {
      this.storeRecord(vo);
      if (showReward) dataHooks.showReward(ItemUtils.server2itemList(reward));
    });

  hasAD(adId: number): boolean {
    const row = ADRewardRefMgr.it.getADRewardRefById(adId);
    if (!row || !SdkPlatform.instance.isOpenAD()) return false;
    return row.open === 1 && (this.state.seen.get(adId)?.dailyCount ?? 0) < row.countLimit;
  }

  /** Seconds until the video can be watched again. 0 or less: now. Very large if the platform shows no videos. */
  getADCoolDown(adId: number): number {
    if (!SdkPlatform.instance.isOpenAD()) return Number.MAX_SAFE_INTEGER;
    const last = longToNumber(this.state.seen.get(adId)?.lastReward);
    const pause = (ADRewardRefMgr.it.getADRewardRefById(adId)?.rewardCd ?? 0) * Second;
    return Math.floor((last + pause - TimerUtils.serverTime) / Second);
  }

  canWatchAD = (adId: number): boolean => this.hasAD(adId) && this.getADCoolDown(adId) <= 0;

  /**
   * Plays a rewarded video, claims the reward from the server, and then calls `handler`. Does nothing while another
   * video is playing.
   */
  async watchAD(adId: number, handler?: () => void, tap?: PointerEvent, showReward = true): Promise<void> {
    const { state } = this;
    if (!this.canWatchAD(adId) || state.watching > 0) return;
    state.watching = adId;
    const claim = () => this.requestAdRewardWatch(adId, showReward);
    try {
      if (!(await this.watchAD2()) || state !== this.state) return;
      if (await sendOnce(state, () => (tap ? SocketMgr.it.tappedOn(tap.currentTarget, claim) : claim()))) handler?.();
    } finally {
      state.watching = 0;
    }
  }

  /** Plays a video like `watchAD`, but claims no reward. Returns true if the player watched the whole video. */
  async watchAD2(): Promise<boolean> {
    const result = await new Promise<unknown>((resolve) => SdkPlatform.instance.watchAD(resolve));
    const { isAdReady, success, msg } = readReply(result);
    const isReady = Number(isAdReady) === 1;
    if (isReady && Number(success) === 1) return true;
    if (msg) gameHooks.showTips(String(msg));
    else if (!isReady) gameHooks.showTips(Language.languageAD.adNotReady);
    return false;
  }

  private storeRecord(record: CmdAdRewardVO | null | undefined): void {
    if (record) this.state.seen.patch([record]);
  }
}
