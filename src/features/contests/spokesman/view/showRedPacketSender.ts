import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import type { RedpacketHeadItem } from '#features/people/redpacket/view/item/RedpacketHeadItem';
import type { CmdSpokesmanRedPacketVO } from '#protocol/net';
import { showSpokesmanTitle } from './showSpokesmanTitle';

interface Parts {
  readonly headView: RedpacketHeadItem;
  readonly titleImg: Image;
  readonly lbTitle: Label;
  readonly lbName: Label;
}

/** Shows who sent a red packet. Avatar and title appear only if the sender is a friend. */
export function showRedPacketSender(
  { headView, titleImg, lbTitle, lbName }: Parts,
  { playerId, playerName }: CmdSpokesmanRedPacketVO,
): void {
  const friend = FriendProxy.re.getFriendInfo(playerId);
  headView.visible = friend !== undefined;
  titleImg.visible = friend !== undefined;
  lbName.text = playerName;
  if (!friend) return;
  showSpokesmanTitle(titleImg, lbTitle);
  headView.setLv(friend.level);
  headView.setVipLv(friend.vipLevel);
  headView.setHead(friend.personality);
}
