import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import type { CmdBuildingStarRestInfoRspMsg, CmdOtherPlayerInfo } from '#protocol/net';

/** Client state of the player's rest breaks: today's companion, invitations, and friends who can be invited. */
export class BuildingStarTangquanVO {
  coopPlayer: CmdOtherPlayerInfo | null = null;
  private free: readonly number[] = [];
  private invites: readonly number[] = [];
  private receives: readonly number[] = [];

  setBuildingStarRestInfoRsp({ coopPlayer, invites, receives, selectList }: CmdBuildingStarRestInfoRspMsg): void {
    this.coopPlayer = coopPlayer;
    this.free = selectList.map(({ playerId }) => playerId);
    this.invites = invites;
    this.receives = receives;
  }

  setCoopPlayer(player: CmdOtherPlayerInfo | null): void {
    if (!player) return;
    this.coopPlayer = player;
    // A player can have only one companion a day, so the other invitations are void.
    this.invites = [];
  }

  /** Returns the friend who rests with the player today; undefined if the player rests alone. */
  selectFriend(): FriendInfo | undefined {
    return this.coopPlayer ? FriendProxy.re.getFriendInfo(this.coopPlayer.playerId) : undefined;
  }

  /** Returns the friends who have invited the player to rest together. */
  receivesFriends(): FriendInfo[] {
    return findFriends(this.receives);
  }

  /** Friends who can be invited to rest with the player. */
  getCoopFriend(): FriendInfo[] {
    return findFriends(this.free);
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
    this.receives = withOne(this.receives, id);
  }

  removeReceives(id: number): void {
    this.receives = this.receives.filter((one) => one !== id);
  }
}

const withOne = (ids: readonly number[], id: number): readonly number[] => (ids.includes(id) ? ids : [...ids, id]);

/** Finds friends by id. Skips players who are no longer friends. */
const findFriends = (ids: readonly number[]): FriendInfo[] =>
  ids.flatMap((id) => FriendProxy.re.getFriendInfo(id) ?? []);
