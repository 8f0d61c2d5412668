import { GlobalData } from '#data/player/GlobalData';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ChatUtils } from '../chat/ChatUtils';

/** Ways to other people, from every place that shows them. */
export const FriendUtil = {
  /** Her card; nobody has one of herself. */
  showPlayerDetail(playerId: number, serverId = 0): void {
    if (playerId > 0 && playerId !== GlobalData.player.playerId)
      ViewMgr.it.push('OtherPlayerDescDialog', [playerId, serverId]);
  },
  showPlayerDetailView: (playerId: number): void => FriendUtil.showPlayerDetail(playerId),
  /** For a friend as well as for a card. */
  chatSomeone: (player: Parameters<typeof ChatUtils.addPrivateChat>[0]): void => ChatUtils.addPrivateChat(player),
  openFriendView: (): void => ViewMgr.it.push('FriendView'),
};
