/*
 * Keeps the state of a shared rest: the present partner, the friends who can be asked, and the
 * invitations sent and received as player ids. `setBuildingStarRestInfoRsp` loads it from a server
 * answer, and the add and remove methods then change the two id lists. Ids turn into `FriendInfo`
 * through `friends`, a snapshot of the friend list that is refreshed on load.
 */
import type { CmdBuildingStarRestInfoRspMsg, CmdOtherPlayerInfo } from '#protocol/net';
import type { FriendInfo } from '../friend/FriendInfo';
import { FriendProxy } from '../friend/FriendProxy';

/** With whom she rests: who is there, who could come, and who asked whom. */
export class BuildingStarTangquanVO {
  coopPlayer: CmdOtherPlayerInfo | null = null;
  private friends = new Map<number, FriendInfo>();
  private readonly free = new Map<number, FriendInfo>();
  private invites: readonly number[] = [];
  private receives: readonly number[] = [];

  setFriendData(): void {
    this.friends = new Map(FriendProxy.re.getFriendList().map((friend) => [friend.playerId, friend]));
  }

  setBuildingStarRestInfoRsp({ coopPlayer, invites, receives, selectList }: CmdBuildingStarRestInfoRspMsg): void {
    // Must come first, since the loop below looks up its ids in this snapshot.
    this.setFriendData();
    this.coopPlayer = coopPlayer;
    for (const { playerId } of selectList) {
      const friend = this.friends.get(playerId);
      if (friend) this.free.set(playerId, friend);
    }
    this.invites = invites;
    this.receives = receives;
  }

  setCoopPlayer(player: CmdOtherPlayerInfo | null): void {
    // Null is ignored, so this method can't remove a partner.
    if (player) this.coopPlayer = player;
  }

  /** Who rests with her. */
  selectFriend(): FriendInfo | undefined {
    return this.coopPlayer ? this.friends.get(this.coopPlayer.playerId) : undefined;
  }

  /** Who would like to. */
  receivesFriends(): FriendInfo[] {
    // An empty array adds nothing to the result, so ids without a friend entry drop out.
    return this.receives.flatMap((id) => this.friends.get(id) ?? []);
  }

  /** Whom she can ask. */
  getCoopFriend(): FriendInfo[] {
    return [...this.free.values()];
  }

  getInvites(): readonly number[] {
    return this.invites;
  }

  addInvites(id: number): void {
    this.invites = withOne(this.invites, id);
  }

  removeInvites(id: number): void {
    this.invites = this.invites.filter((one) => one !== id);
  }

  addReceives(id: number): void {
    // She may have become a friend since the list was made.
    if (!this.friends.has(id)) this.setFriendData();
    this.receives = withOne(this.receives, id);
  }

  removeReceives(id: number): void {
    this.receives = this.receives.filter((one) => one !== id);
  }
}

/**
 * Returns the same array if the id is already in it, so a repeated message adds no duplicate.
 */
const withOne = (ids: readonly number[], id: number): readonly number[] => (ids.includes(id) ? ids : [...ids, id]);
