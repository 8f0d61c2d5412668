import { GlobalData } from '#data/player/GlobalData';
import { wornPersonalityId } from '#data/player/PlayerData';
import { PathUtil } from '#framework/util/PathUtil';
import { type CmdGuildPublicityHallVO, CmdPlayerPersonalityType } from '#protocol/net';
import { GuildPublicityCooItemUI } from '#ui/guildPublicity/item/GuildPublicityCooItem';
import { confirmTeamUp } from '../../confirmTeamUp';

/** List item with a guild member who is looking for a partner, and a button to team up. */
export class GuildPublicityCooItem extends GuildPublicityCooItemUI {
  set dataSource({ player }: CmdGuildPublicityHallVO) {
    if (!player) return;
    const { playerId, nickname, playerPersonality } = player;
    const isOwn = playerId === GlobalData.player.playerId;
    const bubble = wornPersonalityId(playerPersonality, CmdPlayerPersonalityType.chatBubble);
    this.lbName.text = nickname;
    this.imgBubble.skin = PathUtil.getChatBubbleUrl(bubble);
    this.head.setData(playerPersonality);
    this.head.leadTo(playerId);
    this.lbWait.visible = isOwn;
    this.btnJoin.visible = !isOwn;
    this.btnJoin.clickHandler = () => confirmTeamUp(playerId, nickname);
  }
}
