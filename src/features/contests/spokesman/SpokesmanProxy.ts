import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { hiddenTodayByKey } from '#features/activities/activity/popupHiddenToday';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { ViewName } from '#framework/view/Views';
import { CmdCode } from '#protocol/codes';
import type {
  CmdItemVO,
  CmdSpokesmanHistoryInfo,
  CmdSpokesmanPlayerInfo,
  CmdSpokesmanRankInfo,
  CmdSpokesmanRedPacketVO,
  CmdSpokesmanSettlementBC,
} from '#protocol/net';
import { SpokesmanInfoVO } from './SpokesmanInfoVO';
import { SpokesmanRankVO } from './SpokesmanRankVO';
import { isSettlementNight, PenaltyType } from './SpokesmanRules';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [CmdCode.SpokesmanRedPackage]: undefined;
    [CmdCode.SpokesmanRedPacketBc]: CmdSpokesmanRedPacketVO;
    [CmdCode.SpokesmanRedPacketGet]: readonly [packet: CmdSpokesmanRedPacketVO, rewards: readonly CmdItemVO[]];
    [CmdCode.SpokesmanRank]: undefined;
    [CmdCode.SpokesmanHistoryRank]: undefined;
    /** Name of the popup to open: it presents the spokesman or, if the player is the spokesman, the privileges. */
    [NotifyName.SpokesmanPriPump]: ViewName;
    /** Sent after the login if the player is under a penalty. `left` is the remaining time in milliseconds. */
    [NotifyName.SpokesmanBanPump]: readonly [left: number, type: PenaltyType];
    /** Asks `SpokesmanCountView` to show the spokesman of the term that the player selected in the list of terms. */
    [NotifyName.SpokesmanCountRefresh]: readonly [term: number, player: CmdSpokesmanPlayerInfo | null];
  }
}

/** Storage key. The value is the end time of the term for which the privileges popup was already shown. */
const ANNOUNCED_TERM_KEY = 'spokesmanPri';

interface State {
  readonly info: SpokesmanInfoVO;
  /** Spokesmen of all terms. A player who served several terms has only one entry. */
  readonly history: KeyedList<CmdSpokesmanHistoryInfo>;
  readonly now: SpokesmanRankVO;
  readonly last: SpokesmanRankVO;
  /** End time, in milliseconds, of the past term whose wealth ranking is loaded in `last`. */
  term: number;
}

/** Spokesman data and requests. The spokesman is the player with the most wealth points in the last half month. */
export class SpokesmanProxy extends StateProxy<State> {
  static override readonly NAME: string = 'SpokesmanProxy';
  declare static readonly re: SpokesmanProxy;

  protected fresh(): State {
    const tell = (code: CmdCode.SpokesmanRank | CmdCode.SpokesmanHistoryRank) => () => AppFacade.it.tell(code);
    const { SpokesmanHistoryRank, SpokesmanRank } = CmdCode;
    return {
      info: new SpokesmanInfoVO(),
      history: new KeyedList(({ playerInfo }) => playerInfo?.playerId ?? 0),
      now: new SpokesmanRankVO(
        (index, pageSize) => SocketMgr.it.send(SpokesmanRank, { index, pageSize }),
        tell(SpokesmanRank),
      ),
      last: new SpokesmanRankVO(
        (index, pageSize) => SocketMgr.it.send(SpokesmanHistoryRank, { time: this.state.term, index, pageSize }),
        tell(SpokesmanHistoryRank),
      ),
      term: 0,
    };
  }

  override onRegister(): void {
    const { it } = SocketMgr;
    it.on(CmdCode.SpokesmanRedPacketBc, this, ({ rp }) => {
      if (!rp) return;
      this.infoVO.addRP(rp);
      AppFacade.it.tell(CmdCode.SpokesmanRedPacketBc, rp);
    });
    handleBroadcast(CmdCode.SpokesmanPermissionBc, this, ({ vo }) => vo && this.infoVO.addPreVo(vo));
    handleBroadcast(CmdCode.SpokesmanPermissionCancelBc, this, ({ uuid }) =>
      this.infoVO.removeSpokesmanPermissionCancel(uuid),
    );
    handleBroadcast(CmdCode.SpokesmanPrankOtherBc, this);
    it.on(CmdCode.SpokesmanSettlementBc, this, (message) => void this.settle(message));
    AppFacade.it.listen(this, { [NotifyName.FRIEND_OPERATE]: this.markFriends });
  }

  override async dealOClock(): Promise<void> {
    if (this.isOpen) await this.readAll();
    else if (this.isSettlementTime) AppFacade.it.sendNotification(NotifyName.SpokesmanSettlementTime);
  }

  override clear(): void {
    clock.clearAll(this);
    super.clear();
  }

  get infoVO(): SpokesmanInfoVO {
    return this.state.info;
  }
  get rankVO(): SpokesmanRankVO {
    return this.state.now;
  }
  /** Entries of all spokesmen, oldest term first. */
  get historyVOs(): CmdSpokesmanHistoryInfo[] {
    return this.state.history.all.sort((a, b) => longToNumber(a.time) - longToNumber(b.time));
  }
  getLastRanks = (): CmdSpokesmanRankInfo[] => this.state.last.playerInfo;
  getMyLastRank = (): CmdSpokesmanRankInfo | null => this.state.last.myInfo;

  get curVO(): CmdSpokesmanPlayerInfo | null {
    return this.infoVO.curInfo;
  }
  get isSpokesman(): boolean {
    return this.curVO?.playerId === GlobalData.player.playerId;
  }
  get spokesmanClothes(): readonly number[] | null {
    return this.curVO?.clothingRefIds ?? null;
  }
  /** Number of red packets that the player has received but not opened yet. */
  get rpNum(): number {
    return this.waiting.length;
  }
  get rp(): CmdSpokesmanRedPacketVO | null {
    return this.waiting[0] ?? null;
  }
  /** The player's unopened red packet with this id. Packets that were sent to many players at once share one id. */
  packetOf = (gift: string): CmdSpokesmanRedPacketVO | undefined => this.waiting.find(({ uuid }) => uuid === gift);
  private get waiting(): CmdSpokesmanRedPacketVO[] {
    return this.infoVO.rps.filter(({ reward }) => !reward);
  }
  get isSettlementTime(): boolean {
    return isSettlementNight(TimerUtils.serverDate());
  }
  /** History entry of the spokesman who was named while the player was online; null if none was named. */
  get lastHistoryVO(): CmdSpokesmanHistoryInfo | null {
    return this.state.history.get(this.infoVO.lastInfo?.playerId ?? 0) ?? null;
  }
  private get isOpen(): boolean {
    return OpenMgr.checkOpenId(eOpenRefId.spokesman);
  }

  sendSpokesmanInfo = () =>
    request(CmdCode.SpokesmanInfo, null, (info) => {
      this.infoVO.setData(info);
      this.markFriends();
    });

  sendSpokesmanHistory = () =>
    request(CmdCode.SpokesmanHistory, null, ({ historyInfos }) => this.state.history.patch(historyInfos));

  private async readAll(): Promise<void> {
    await this.sendSpokesmanInfo();
    await this.sendSpokesmanHistory();
  }

  sendSpokesmanRank = (reset = true): Promise<void> => this.rankVO.read(reset);

  sendSpokesmanHistoryRank(time: number, reset = true): Promise<void> {
    this.state.term = time;
    return this.state.last.read(reset);
  }

  sendSpokesmanReward = (refId: number) =>
    request(CmdCode.SpokesmanReward, { refId }, () => this.infoVO.addReward(refId));

  sendSpokesmanWish = () =>
    request(CmdCode.SpokesmanWish, null, () => {
      this.infoVO.wish = true;
    });

  /** Sends a red packet to a friend. Notifies listeners once per frame, even if several packets were sent. */
  async sendSpokesmanRedPackage(serverId: number, targetId: number): Promise<void> {
    const { dailyCount, record } = await SocketMgr.it.send(CmdCode.SpokesmanRedPackage, { serverId, targetId });
    this.infoVO.setUsed('dailyRPCount', dailyCount);
    if (record) this.infoVO.addSent(record);
    this.markFriends();
    clock.callLater(this, this.tellSent);
  }

  private tellSent(): void {
    AppFacade.it.tell(CmdCode.SpokesmanRedPackage);
  }

  sendSpokesmanGuildRedPackage = () =>
    request(CmdCode.SpokesmanGuildRedPackage, null, ({ dailyCount }) =>
      this.infoVO.setUsed('dailyGuildCount', dailyCount),
    );
  sendSpokesmanGlobalRedPackage = () =>
    request(CmdCode.SpokesmanGlobalRedPackage, null, ({ dailyCount }) =>
      this.infoVO.setUsed('dailyGlobalCount', dailyCount),
    );

  async sendSpokesmanRedPacketGet(packet: CmdSpokesmanRedPacketVO): Promise<void> {
    const { rewards } = await SocketMgr.it.send(CmdCode.SpokesmanRedPacketGet, { uuid: packet.uuid });
    packet.reward = true;
    this.infoVO.addRP(packet);
    AppFacade.it.tell(CmdCode.SpokesmanRedPacketGet, [packet, rewards]);
  }

  private markFriends(): void {
    for (const friend of FriendProxy.re.getFriendList()) {
      friend.rpRecord = this.infoVO.sentTo(friend.playerId);
      friend.rpIsSend = this.infoVO.isServed(friend.playerId);
    }
  }

  sendSpokesmanShutup = (targetPlayerId: number) =>
    request(CmdCode.SpokesmanShutup, { targetPlayerId }, ({ dailyCount }) =>
      this.infoVO.setUsed('dailyShutupCount', dailyCount),
    );
  sendSpokesmanRestriction = (targetPlayerId: number) =>
    request(CmdCode.SpokesmanRestriction, { targetPlayerId }, ({ dailyCount }) =>
      this.infoVO.setUsed('dailyRestrictionCount', dailyCount),
    );
  sendSpokesmanPermissionCancel = (targetPlayerId: number, type: PenaltyType) =>
    request(CmdCode.SpokesmanPermissionCancel, { targetPlayerId, type });
  sendSpokesmanPrankOtherReq = (targetPlayerId: number, prankOptId: number) =>
    request(CmdCode.SpokesmanPrankOther, { targetPlayerId, prankOptId });

  private async settle(message: CmdSpokesmanSettlementBC): Promise<void> {
    this.infoVO.lastInfo = message.curInfo;
    await this.readAll();
    AppFacade.it.tell(CmdCode.SpokesmanSettlementBc, message);
    this.pump();
  }

  /**
   * Opens a popup about the spokesman. A new spokesman sees the privileges, once per term. Other players see the
   * spokesman, unless they hid the popup for today.
   */
  private pump(): void {
    if (!this.isOpen || !this.curVO) return;
    const { nextSettlementTime } = this.infoVO;
    const { it } = AppFacade;
    if (!this.isSpokesman) {
      if (!hiddenTodayByKey(TEMP_DATA_KEY.SPOKESMAN_PUMP_DAY).get())
        it.tell(NotifyName.SpokesmanPriPump, 'SpokesmanPumpView');
    } else if (CommonProxy.re.getJson(ANNOUNCED_TERM_KEY) !== nextSettlementTime) {
      it.tell(NotifyName.SpokesmanPriPump, 'SpokesmanGetPrivView');
      void CommonProxy.re.sendPlayerAppendInfoSave(ANNOUNCED_TERM_KEY, `${nextSettlementTime}`, true);
    }
  }

  /** Opens popups after the login: about the spokesman, and about the player's chat ban or flower ban. */
  getSlap(): void {
    this.pump();
    if (!this.isOpen) return;
    const { bannedChatTime, bannedRestrictionTime } = this.infoVO;
    const { it } = AppFacade;
    if (bannedChatTime > 0) it.tell(NotifyName.SpokesmanBanPump, [bannedChatTime, PenaltyType.mute]);
    if (bannedRestrictionTime > 0)
      it.tell(NotifyName.SpokesmanBanPump, [bannedRestrictionTime, PenaltyType.restriction]);
  }
}
