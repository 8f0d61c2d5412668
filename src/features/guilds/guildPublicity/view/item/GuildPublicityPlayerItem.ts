import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import { pushView } from '#kit/view/tap';
import type { CmdOtherPlayerInfo } from '#protocol/net';
import { GuildPublicityPlayerItemUI } from '#ui/guildPublicity/item/GuildPublicityPlayerItem';

/** Shows one player of a pair. If the partner is missing, a tap opens the list of members who are looking for one. */
export class GuildPublicityPlayerItem extends GuildPublicityPlayerItemUI {
  show(playerId: number, partner: CmdOtherPlayerInfo | null = null): void {
    const { player } = GlobalData;
    const isOwn = playerId === player.playerId;
    const [person, name] = isOwn
      ? [player.personality, player.nickname]
      : [partner?.playerPersonality, partner?.nickname];
    if (!isOwn && !(partner && partner.playerId > 0)) {
      this.showEmpty(Language.z31);
      this.clickHandler = () => pushView(this, 'GuildPublicityCooView');
      return;
    }
    this.clickHandler = null;
    this.head.visible = true;
    this.imgEmpty.visible = false;
    this.head.setData(person ?? []);
    this.head.leadTo(partner?.playerId);
    this.lbName.text = name ?? '';
    this.lbName.color = '#946368';
  }

  /** Shows `text` instead of a player. Taps do nothing then. */
  showEmpty(text: string): void {
    this.clickHandler = null;
    this.head.visible = false;
    this.imgEmpty.visible = true;
    this.lbName.text = text;
    this.lbName.color = '#D89570';
  }
}
