import { GlobalData } from '#data/player/GlobalData';
import { ChatUtils } from '#features/people/chat/ChatUtils';
import { ViewMgr } from '#framework/view/ViewMgr';

/** Ways to other people, from every place that shows them. */
export const FriendUtil = {
  /** Her card; nobody has one of herself. */
  showPlayerDetail(playerId: number, serverId = 0): void {
    if (playerId > 0 && playerId !== GlobalData.player.playerId)
      ViewMgr.it.push('OtherPlayerDescDialog', [playerId, serverId]);
  },
  showPlayerDetailView: (playerId: number): void => FriendUtil.showPlayerDetail(playerId),
  chatSomeone: (player: Parameters<typeof ChatUtils.addPrivatrChat>[0]): void => ChatUtils.addPrivatrChat(player),
  /** The same for a card. */
  chatSomeone1: (card: Parameters<typeof ChatUtils.addPrivateChat>[0]): void => ChatUtils.addPrivateChat(card),
  openFriendView: (): void => ViewMgr.it.push('FriendView'),
};
