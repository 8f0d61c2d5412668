import { identityName } from '#data/ref/tables/PlayerRefs';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { kitHooks } from '#kit/hooks';
import type { CmdSharePlayerVO } from '#protocol/net';
import { WxFriendInviteeItemUI } from '#ui/share/item/WxFriendInviteeItem';
import { WxShareProxy } from '../../WxShareProxy';

/** Formats a player name with the number of the server: "S12.name". */
export const nameWithServer = ({ serverId, nickname }: Pick<CmdSharePlayerVO, 'serverId' | 'nickname'>): string =>
  `S${serverId}.${nickname}`;

/** Cell of the friend list: an invited friend, or an empty cell that invites another friend. */
export class WxFriendInviteeItem extends WxFriendInviteeItemUI {
  private invitee: CmdSharePlayerVO | null = null;

  constructor() {
    super();
    this.on('click', this, this.onTap);
  }

  set dataSource(invitee: CmdSharePlayerVO | null) {
    this.invitee = invitee;
    this.onUpdateItem();
  }

  protected get inviteText(): string {
    return Language.c54;
  }

  /** Invites a friend. Called when the player taps an empty cell of the friend list. */
  protected doShareNotData(): void {
    WxShareProxy.re.doFriendShare();
  }

  private onUpdateItem(): void {
    const { invitee } = this;
    for (const part of [this.viewHead, this.lblSF, this.lbLv, this.labVip]) part.visible = !!invitee;
    this.imgAdd.visible = !invitee;
    this.imgBg.skin = invitee ? 'ui/kit/card.png' : 'ui/kit/tray.png';
    this.lblName.text = invitee ? nameWithServer(invitee) : this.inviteText;
    this.lblName.color = invitee ? '#7f5728' : '#946348';
    if (!invitee) return;
    this.viewHead.setDataById(invitee.avatar, invitee.avatarFrame);
    this.lblSF.text = identityName(invitee.identityRefId);
    this.lbLv.text = invitee.level;
    this.labVip.text = StringUtil.format(Language.hx11, invitee.vipLevel);
  }

  private onTap(): void {
    if (this.invitee) kitHooks.showPlayer(this.invitee.playerId, this.invitee.serverId);
    else this.doShareNotData();
  }
}
