import { GlobalData } from '#data/player/GlobalData';
import { ChatUtils } from '#features/people/chat/ChatUtils';
import { ViewMgr } from '#framework/view/ViewMgr';

/** Opens the friend list, the profile cards of other players, and private chats. */
export const FriendUtil = {
  /** Opens the profile card of another player. Does nothing for the player's own id. */
  showPlayerDetail(playerId: number, serverId = 0): void {
    if (playerId > 0 && playerId !== GlobalData.player.playerId)
      ViewMgr.it.push('OtherPlayerDescDialog', [playerId, serverId]);
  },
  showPlayerDetailView: (playerId: number): void => FriendUtil.showPlayerDetail(playerId),
  chatSomeone: (player: Parameters<typeof ChatUtils.addPrivatrChat>[0]): void => ChatUtils.addPrivatrChat(player),
  /** Opens a private chat from another player's profile card. `chatSomeone` is for players in a list. */
  chatSomeone1: (card: Parameters<typeof ChatUtils.addPrivateChat>[0]): void => ChatUtils.addPrivateChat(card),
  openFriendView: (): void => ViewMgr.it.push('FriendView'),
};
