import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import type { CmdBuildingStarRestInfoRspMsg, CmdOtherPlayerInfo } from '#protocol/net';

/** With whom she rests: who is there, who could come, and who asked whom. */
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
    // With company for today, she waits for nobody else.
    this.invites = [];
  }

  /** Who rests with her. */
  selectFriend(): FriendInfo | undefined {
    return this.coopPlayer ? FriendProxy.re.getFriendInfo(this.coopPlayer.playerId) : undefined;
  }

  /** Who would like to. */
  receivesFriends(): FriendInfo[] {
    return friends(this.receives);
  }

  /** Whom she can ask. */
  getCoopFriend(): FriendInfo[] {
    return friends(this.free);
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

/** Those among them who are her friends now. */
const friends = (ids: readonly number[]): FriendInfo[] => ids.flatMap((id) => FriendProxy.re.getFriendInfo(id) ?? []);
