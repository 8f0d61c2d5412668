import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import { CommonAlertDialog } from '#kit/dialog/CommonAlertDialog';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdPlayerGuildPublicityType } from '#protocol/net';
import { GuildPublicityItemUI } from '#ui/guildPublicity/item/GuildPublicityItem';
import { GuildPublicityProxy } from '../../GuildPublicityProxy';
import { GuildPublicityConfigRefMgr } from '../../GuildPublicityRefs';

const { GuildPublicityType_Single: single } = CmdPlayerGuildPublicityType;

/** Card for one way to take part in the publicity campaign: alone or with a partner. */
export class GuildPublicityItem extends GuildPublicityItemUI {
  show(type: CmdPlayerGuildPublicityType): void {
    const { re } = GuildPublicityProxy;
    const { player1, player2, player3, btnOK } = this;
    const { playerId } = GlobalData.player;
    const config = GuildPublicityConfigRefMgr.it.getGuildPublicityConfig();
    const isAlone = type === single;
    const hasPartner = re.hasCoopPlayer();
    this.imgBg.skin = `ui/guildPublicity/shxc_img_0${isAlone ? 5 : 4}.png`;
    this.imgPicture.skin = `ui/guildPublicity/shxc_img_${isAlone ? 'ind' : 'coop'}.png`;
    this.lbDesc.text = (isAlone ? config?.singleDesc : config?.coopDesc) ?? '';
    player1.visible = isAlone;
    player2.visible = player3.visible = !isAlone;
    player1.show(playerId);
    player2.show(playerId);
    player3.show(0, re.playerGuildPublicityInfo?.coopPlayer);
    btnOK.label = isAlone ? Language.z32 : Language.z33;
    btnOK.gray = isAlone ? re.isGuildPublicityTypeCoop() && hasPartner : !hasPartner;
    btnOK.clickHandler = () => (isAlone ? this.goAlone() : this.goTogether());
  }

  private goAlone(): void {
    const { btnOK } = this;
    const go = () => void submit(btnOK, () => GuildPublicityProxy.re.sendGuildPublicityTypeChoose(single));
    // Check again after the player has confirmed: a partner may have joined by then.
    unlessPaired(() => pushView(btnOK, CommonAlertDialog, { content: Language.z36, confirm: () => unlessPaired(go) }));
  }

  /** Reminds the player to find a partner first. When a partner has joined, the view shows the task automatically. */
  private goTogether(): void {
    if (!GuildPublicityProxy.re.hasCoopPlayer()) UIHelper.showTips(Language.z35);
  }
}

function unlessPaired(act: () => void): void {
  if (GuildPublicityProxy.re.hasCoopPlayer()) UIHelper.showTips(Language.z39);
  else act();
}
