import { AppFacade } from '#framework/facade/AppFacade';
import type { EventBody } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { longToNumber } from '#framework/util/longToNumber';
import { AccountManager } from '#platform/login/AccountManager';
import { CmdCode } from '#protocol/codes';
import type {
  CmdFriendCountInfo,
  CmdFriendListRspMsg,
  CmdOtherBuildInfoRspMsg,
  CmdOtherPlayerDescVO,
} from '#protocol/net';
import { FriendFlowerVO } from './FriendFlowerVO';
import { FriendInfo } from './FriendInfo';
import { eFriendAnswer, eFriendOperation, FriendListType } from './FriendRules';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [CmdCode.OtherPlayerDesc]: readonly [info: CmdOtherPlayerDescVO | null, isLocal: boolean];
    /** Sent to listeners after the player has accepted or refused friend applications. `players` are the applicants. */
    [CmdCode.FriendApplyOpera]: { readonly type: eFriendAnswer; readonly players: readonly FriendInfo[] };
  }
}

/** Shops of another player. `playerId` is the owner's id, which is needed to give the owner flowers. */
export type OtherPlayerShops = CmdOtherBuildInfoRspMsg & { readonly playerId: number };

interface Friends {
  readonly lists: Record<FriendListType, FriendInfo[]>;
  readonly flowers: FriendFlowerVO;
  counts: CmdFriendCountInfo | null;
}

const { Friend, Black, Recommend, Invite, Search } = FriendListType;

/** Replaces message codes if the requested player is on another server. */
const REMOTE_CODES = {
  [CmdCode.OtherHomeInfo]: CmdCode.RemoteOtherHomeInfo,
  [CmdCode.OtherBuildInfo]: CmdCode.RemoteOtherBuildInfo,
  [CmdCode.OtherBattleTalent]: CmdCode.RemoteOtherBattleTalent,
} as const;

/** Friends, friend applications and blocked players. Also requests data about any other player. */
export class FriendProxy extends StateProxy<Friends> {
  static override readonly NAME: string = 'FriendProxy';
  declare static readonly re: FriendProxy;

  protected fresh(): Friends {
    return {
      lists: { 1: [], 2: [], 3: [], 4: [], 5: [], 6: [] },
      flowers: new FriendFlowerVO((id) => this.getFriendInfo(id)),
      counts: null,
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.FriendRewardGiftBc, this, ({ playerId }) => {
      this.updateFriends(playerId, (friend) => (friend.canRewardGift = true));
      this.notifyGiftsChanged();
    });
    handleBroadcast(CmdCode.FriendValueBc, this, ({ playerId, friendValue }) => {
      this.updateFriends(playerId, (friend) => (friend.friendValue = longToNumber(friendValue)));
      this.notifyGiftsChanged();
    });
    handleBroadcast(CmdCode.FriendBecomeBc, this, ({ friend }) => {
      if (!friend) return;
      const info = FriendInfo.parse(friend);
      this.removeFromList(Friend, [info.playerId]);
      this.removeFromList(Invite, [info.playerId]);
      this.markApplied(info.playerId, false);
      this.getList(Friend).push(info);
      this.notifyFriendsChanged();
    });
    handleBroadcast(CmdCode.FriendDeleteBc, this, ({ playerId }) => {
      this.removeFromList(Friend, [playerId]);
      this.notifyFriendsChanged();
    });
    handleBroadcast(CmdCode.FriendApplyBc, this, ({ player }) => {
      if (!player) return;
      this.removeFromList(Invite, [player.playerId]);
      this.getList(Invite).push(FriendInfo.parse(player));
    });
    handleBroadcast(CmdCode.FriendReceiveFlowerBc, this, (event) =>
      this.state.flowers.setCmdFriendReceiveFlowerBC(event),
    );
  }

  override async dealOClock(): Promise<void> {
    await this.requestFriendList(Friend);
  }

  getList = (type: FriendListType): FriendInfo[] => this.state.lists[type];
  getFriendList = (): FriendInfo[] => this.getList(Friend);
  getFriendInfo = (id: number): FriendInfo | undefined => this.getList(Friend).find(({ playerId }) => playerId === id);
  getOnlineFriendNum = (): number => this.getList(Friend).filter(({ isOnline }) => isOnline).length;
  getFriendFlowerVO = (): FriendFlowerVO => this.state.flowers;
  get countInfo(): CmdFriendCountInfo | null {
    return this.state.counts;
  }

  /** All friends: first those who are online, then by friendship points and power. */
  getSortFriendList = (): FriendInfo[] =>
    [...this.getList(Friend)].sort(
      (a, b) => Number(b.isOnline) - Number(a.isOnline) || b.friendValue - a.friendValue || b.power - a.power,
    );

  /** Whether a server id belongs to the player's own server. The unknown id 0 counts as the own server. */
  isSameServer = (serverId = 0): boolean => !serverId || serverId === AccountManager.it.getLoginServer()?.id;

  canSend = (): boolean => this.getList(Friend).some(({ canSendGift }) => canSendGift);
  canGetGift = (): boolean => this.getList(Friend).some(({ canRewardGift }) => canRewardGift);
  hasApplyFriend = (): boolean => this.getList(Invite).length > 0;

  async requestFriendList(type: FriendListType): Promise<void> {
    await request(CmdCode.FriendList, { type }, (answer) => this.keepList(answer));
    if (type === Friend) this.notifyFriendsChanged();
    else AppFacade.it.sendNotification(NotifyName.FRIEND_BLACK);
  }

  private keepList(answer: CmdFriendListRspMsg): void {
    const { type, friend, countInfo } = answer;
    this.state.counts = countInfo;
    if (type !== Friend && type !== Black) return;
    this.state.lists[type] = friend.map(FriendInfo.parse);
    if (type !== Friend) return;
    const { sendFlowerInfo, getFlowerInfo, sendFlowerLog, getFlowerLog } = answer;
    this.state.flowers.setFriendFlower(sendFlowerInfo, getFlowerInfo, sendFlowerLog, getFlowerLog);
  }

  requestFriendApplyList = async (): Promise<void> => {
    await request(CmdCode.FriendApplyList, null, ({ list }) => this.setList(Invite, list.map(FriendInfo.parse)));
    AppFacade.it.sendNotification(NotifyName.REDPOINT_FRIEND_CHECK);
  };
  requestRecommendList = () =>
    request(CmdCode.FriendRecommendList, null, ({ list }) => this.setList(Recommend, list.map(FriendInfo.parse)));
  requestFriendFind = (search: string) =>
    request(CmdCode.FriendFind, { search }, ({ list }) => this.setList(Search, list.map(FriendInfo.parse)));

  requestFriendApply = (playerId: number) =>
    request(CmdCode.FriendApply, { playerId }, (answer) => this.markApplied(answer.playerId, true));

  async requestFriendApplyOpera(type: eFriendAnswer, playerId?: number): Promise<void> {
    // Copy the list: accepted players are removed from it before the response arrives.
    const waiting = [...this.getList(Invite)];
    const answer = await SocketMgr.it.send(CmdCode.FriendApplyOpera, playerId ? { type, playerId } : { type });
    const isForOne = answer.type === eFriendAnswer.accept || answer.type === eFriendAnswer.refuse;
    const players = isForOne ? waiting.filter((one) => one.playerId === answer.playerId) : waiting;
    if (players.length === 0) return;
    this.removeFromList(
      Invite,
      players.map((one) => one.playerId),
    );
    AppFacade.it.tell(CmdCode.FriendApplyOpera, { type: answer.type, players });
  }

  async requestFriendOpera(type: eFriendOperation, playerId: readonly number[]): Promise<void> {
    await request(CmdCode.FriendOpera, { type, playerId: [...playerId] }, (answer) => {
      this.removeFromList(answer.type === eFriendOperation.unblock ? Black : Friend, answer.playerId);
      if (answer.type === eFriendOperation.block) this.removeFromList(Invite, answer.playerId);
    });
    this.notifyFriendsChanged();
  }

  // Daily gifts between friends. Requests without a player id apply to all friends.

  async requestFriendSendGift(playerId?: number): Promise<void> {
    await request(CmdCode.FriendSendGift, playerId ? { playerId } : {}, (answer) => {
      for (const id of answer.playerId) this.updateFriends(id, (friend) => (friend.canSendGift = false));
    });
    this.notifyGiftsChanged();
  }

  async requestFriendRewardGift(playerId?: number): Promise<void> {
    await request(CmdCode.FriendRewardGift, playerId ? { playerId } : {}, (answer) => {
      this.state.counts = answer.countInfo;
      this.updateFriends(answer.playerId, (friend) => (friend.canRewardGift = false));
    });
    this.notifyGiftsChanged();
  }

  // Data about other players. For players on another server, the requests use separate message codes, but the listeners
  // get the same event.

  /** Requests another player's profile card. Returns null without a request if `playerId` is 0 or less. */
  async sendOtherPlayerDesc(playerId: number, serverId = 0): Promise<CmdOtherPlayerDescVO | null> {
    if (playerId <= 0) return null;
    const isLocal = this.isSameServer(serverId);
    const { info } = await (isLocal
      ? SocketMgr.it.send(CmdCode.OtherPlayerDesc, { playerId })
      : SocketMgr.it.send(CmdCode.RemoteOtherPlayerDesc, { playerId, serverId }));
    AppFacade.it.tell(CmdCode.OtherPlayerDesc, [info, isLocal]);
    return info;
  }

  sendOtherHomeInfo = (playerId: number, serverId?: number) =>
    this.requestOtherPlayer(CmdCode.OtherHomeInfo, playerId, serverId);
  sendOtherBattleTalent = (playerId: number, serverId?: number) =>
    this.requestOtherPlayer(CmdCode.OtherBattleTalent, playerId, serverId);
  sendOtherBuildInfo = async (playerId: number, serverId?: number): Promise<OtherPlayerShops> =>
    Object.assign(await this.requestOtherPlayer(CmdCode.OtherBuildInfo, playerId, serverId), { playerId });

  private async requestOtherPlayer<C extends keyof typeof REMOTE_CODES>(code: C, playerId: number, serverId = 0) {
    const road = this.isSameServer(serverId) ? code : (REMOTE_CODES[code] as unknown as C);
    const answer = await SocketMgr.it.send(road, { playerId, serverId } as never);
    AppFacade.it.tell(code, answer as EventBody<C>);
    return answer;
  }

  /** Requests the outfit that a player is wearing. */
  reqOtherPlayerModel = (playerId: number) => request(CmdCode.OtherPlayerModel, { playerId });

  private setList(type: FriendListType, players: FriendInfo[]): void {
    this.state.lists[type] = players;
  }

  private removeFromList(type: FriendListType, ids: readonly number[]): void {
    this.setList(
      type,
      this.getList(type).filter(({ playerId }) => !ids.includes(playerId)),
    );
  }

  /** Records whether a friend application to this player is pending, for the suggestions and search results. */
  private markApplied(id: number, hadApplied: boolean): void {
    for (const type of [Recommend, Search]) {
      const player = this.getList(type).find(({ playerId }) => playerId === id);
      if (player) player.hadApplied = hadApplied;
    }
  }

  /** Changes the friend with this id, or all friends if the id is 0. */
  private updateFriends(id: number, change: (friend: FriendInfo) => void): void {
    for (const friend of this.getList(Friend)) if (id <= 0 || friend.playerId === id) change(friend);
  }

  private notifyFriendsChanged(): void {
    AppFacade.it.sendNotification(NotifyName.REDPOINT_FRIEND_CHECK);
    AppFacade.it.eventAll(NotifyName.FRIEND_OPERATE);
  }

  private notifyGiftsChanged(): void {
    AppFacade.it.sendNotification(NotifyName.REDPOINT_FRIEND_CHECK);
    AppFacade.it.eventAll(NotifyName.FRIEND_INTERRACTION);
  }
}
