import { ItemUtils } from '#data/item/ItemUtils';
import { clock } from '#engine/Clock';
import { VipProxy } from '#features/payments/vip/VipProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { StateProxy } from '#framework/facade/StateProxy';
import { Language } from '#framework/Language';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdFashionCompetitionInfoRspMsg, CmdRankDataInfo } from '#protocol/net';
import { fashionCompetitionCtrl } from './badges';
import { likesStartTime } from './CompetitionRules';
import {
  type CompetitionRound,
  FashionCompetitionRefMgr,
  FashionCompetitionRoundRefMgr,
} from './FashionCompetitionRefs';

/** Whether a like is for one of two anonymous players, or for a friend. */
export enum LikeType {
  pair = 1,
  friend = 2,
}

/** Item that the player spends to like one of two anonymous entries. Likes for friends are free. */
export const LIKE_ITEM = eCURRENCY_INITIAL_TYPE.FASHION_COMPETITION_LIKE_COUNT;

interface State {
  info: CmdFashionCompetitionInfoRspMsg | null;
  hasClothes: boolean;
  friendRank: readonly CmdRankDataInfo[];
  /**
   * Whether the entry button may have a badge. False after the player has tapped the button, until the next login.
   * `likeShow` is the same for the like button.
   */
  joinShow: boolean;
  likeShow: boolean;
}

/** Weekly fashion competition: players enter an outfit, and like those of others. */
export class FashionCompetitionProxy extends StateProxy<State> {
  static override readonly NAME: string = 'FashionCompetitionProxy';
  declare static readonly re: FashionCompetitionProxy;

  protected fresh(): State {
    return { info: null, hasClothes: false, friendRank: [], joinShow: true, likeShow: true };
  }

  override onRegister(): void {
    // Refresh the player's score after a friend's like.
    handleBroadcast(
      CmdCode.FashionCompetitionFriendLikeBc,
      this,
      () => void this.sendCmdFashionCompetitionInfoReqMsg(),
    );
  }

  /** Refreshes the data at midnight: a new round may begin, and the daily likes are reset. */
  override async dealOClock(): Promise<void> {
    await this.sendCmdFashionCompetitionInfoReqMsg();
  }

  override clear(): void {
    clock.clearAll(this);
    super.clear();
  }

  // Current round and the player's entry

  getFcInfo = (): CmdFashionCompetitionInfoRspMsg | null => this.state.info;

  /** Current round; null while none is held. */
  get round(): CompetitionRound | null {
    const row = FashionCompetitionRoundRefMgr.it.getFashionCompetitionRoundRefRefById(this.state.info?.round ?? 0);
    return row && row.open > 0 ? row : null;
  }

  isActivityTime = (): boolean => OpenMgr.checkOpenId(eOpenRefId.FashionCompetition) && this.round !== null;

  /** Clothes that the player has entered in the competition. Empty if the player hasn't entered. */
  getFcDressClothes = (): readonly number[] => this.state.info?.baseInfo?.clothingRefId ?? [];
  isJoinActivity = (): boolean => this.getFcDressClothes().length > 0;

  // Likes for the entries of other players

  /** Whether players can already like entries this week. If not, `tips` is a message with the start time. */
  canToLikeOther(): { readonly can: boolean; readonly tips: string } {
    const { serverTime, openServerTime } = TimerUtils;
    const start = likesStartTime(
      FashionCompetitionRefMgr.it.getFashionCompetitionRef(),
      TimerUtils.formatTimeWeekly(serverTime),
      TimerUtils.zeroPoint(openServerTime),
    );
    if (start <= serverTime) return { can: true, tips: '' };
    const pattern = TimerUtils.isToday(start) ? 'hh:mm' : `M${Language.p45}d${Language.p46} hh:mm`;
    return { can: false, tips: StringUtil.format(Language.fc20, TimerUtils.format(start, pattern)) };
  }

  hasLikeCount = (): boolean => ItemUtils.getResItemNum(LIKE_ITEM) > 0;
  /** Whether the outfits of two anonymous players have been loaded, so that the player can like one of them. */
  getHasClothes = (): boolean => this.state.hasClothes;

  canTakeLikeReward(): boolean {
    const { likeRewardCount } = FashionCompetitionRefMgr.it.getFashionCompetitionRef();
    return !!this.state.info && this.totalLikeCount >= likeRewardCount;
  }

  get totalLikeCount(): number {
    return this.state.info?.countInfo?.totalLikeCount ?? 0;
  }

  getFriendLikeCount(): number {
    const { friendLikeCount = 0, friendVipLikeCount = 0 } = this.state.info?.countInfo ?? {};
    return friendLikeCount + friendVipLikeCount;
  }

  getFriendLikeLimit(): number {
    const { friendLikeLimit } = FashionCompetitionRefMgr.it.getFashionCompetitionRef();
    return friendLikeLimit + (VipProxy.re.getVipRef()?.fashionCompetitionLikeLimit ?? 0);
  }

  canLikeFriend = (): boolean => this.getFriendLikeCount() < this.getFriendLikeLimit();
  /** Whether the player has already liked the entry of player `playerId` today. */
  targetIsLike = (playerId: number): boolean => this.state.info?.dailyLikePlayers.includes(playerId) ?? false;
  getFriendRank = (): readonly CmdRankDataInfo[] => this.state.friendRank;

  // Badges of the entry and like buttons. A tap turns them off until the next login.

  get loginRpJoinShow(): boolean {
    return this.state.joinShow;
  }
  set loginRpJoinShow(value: boolean) {
    this.updateBadges({ joinShow: value });
  }

  get loginRpLikeShow(): boolean {
    return this.state.likeShow;
  }
  set loginRpLikeShow(value: boolean) {
    this.updateBadges({ likeShow: value });
  }

  private updateBadges(news: Partial<State>): void {
    Object.assign(this.state, news);
    fashionCompetitionCtrl.check();
  }

  // Requests to the server

  sendCmdFashionCompetitionInfoReqMsg = () =>
    request(CmdCode.FashionCompetitionInfo, null, (info) => {
      this.state.info = info;
    });

  sendCmdFashionCompetitionQueryReqMsg = () =>
    request(CmdCode.FashionCompetitionQuery, null, ({ clothingRefId1, clothingRefId2 }) => {
      this.state.hasClothes = clothingRefId1.length > 0 && clothingRefId2.length > 0;
    });

  /** Likes an entry. `target` is 0 or 1 for an entry of the anonymous pair, or the player id of a friend. */
  async sendCmdFashionCompetitionLikeReqMsg(type: LikeType, target: number): Promise<void> {
    const whom = type === LikeType.pair ? { targetIndex: target } : { targetId: target };
    await request(CmdCode.FashionCompetitionLike, { type, ...whom }, ({ countInfo, targetId }) => {
      const { info } = this.state;
      if (!info) return;
      info.countInfo = countInfo;
      info.dailyLikePlayers.push(targetId);
    });
    // Request the next pair after a second: until then, the view shows the names of the players.
    if (type === LikeType.pair)
      clock.once(Second, this, () => void retryRequest(this.sendCmdFashionCompetitionQueryReqMsg, 2));
    else void this.sendCmdFashionCompetitionFriendRankReqMsg();
  }

  sendCmdFashionCompetitionLikeRewardReqMsg = () =>
    request(CmdCode.FashionCompetitionLikeReward, null, ({ totalLikeCount }) => {
      const { countInfo } = this.state.info ?? {};
      if (countInfo) countInfo.totalLikeCount = totalLikeCount;
    });

  sendCmdFashionCompetitionDressReqMsg = (clothingRefId: number[]) =>
    request(CmdCode.FashionCompetitionDress, { clothingRefId }, ({ baseInfo }) => {
      if (this.state.info) this.state.info.baseInfo = baseInfo;
    });

  sendCmdFashionCompetitionRankQueryReqMsg = (round: number) => request(CmdCode.FashionCompetitionRankQuery, { round });

  sendCmdFashionCompetitionFriendRankReqMsg = () =>
    request(CmdCode.FashionCompetitionFriendRank, null, ({ rank }) => {
      this.state.friendRank = rank;
    });
}
