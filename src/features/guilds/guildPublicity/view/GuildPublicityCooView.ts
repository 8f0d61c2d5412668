import { GlobalData } from '#data/player/GlobalData';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerGuildPublicityType } from '#protocol/net';
import { GuildPublicityCooViewUI } from '#ui/guildPublicity/GuildPublicityCooView';
import { GuildPublicityProxy } from '../GuildPublicityProxy';
import { GuildPublicityState } from '../PublicityRules';

/** Lists guild members who are looking for a partner for the publicity campaign, and lets the player invite others. */
export class GuildPublicityCooView extends view(GuildPublicityCooViewUI) {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.GuildPublicityHallInfo, CmdCode.GuildPublicityInviteCancel], this.showHall),
      ...onAny([CmdCode.GuildPublicityCoChoose, CmdCode.PlayerGuildPublicityInfoBc], () => this.destroy()),
      // Close the view when the guild has completed today's task: the player no longer needs a partner.
      [CmdCode.GuildPublicityInfoChangeBc]: () => {
        if (GuildPublicityProxy.re.guildPublicityState === GuildPublicityState.FINISH) this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    const { player1, player2, btnInvite, btnCancel, boxNone } = this.ui;
    const { re } = GuildPublicityProxy;
    player1.show(GlobalData.player.playerId);
    player2.showEmpty(Language.c72);
    boxNone.text = Language.c71;
    btnInvite.clickHandler = () =>
      void submit(btnInvite, () =>
        re.isGuildPublicityTypeNone()
          ? re.sendGuildPublicityTypeChoose(CmdPlayerGuildPublicityType.GuildPublicityType_Coop)
          : re.sendGuildPublicityInvite(),
      );
    btnCancel.clickHandler = () => void submit(btnCancel, () => re.sendGuildPublicityInviteCancel());
    this.showHall();
    void re.sendGuildPublicityHallInfo();
  }

  private showHall(): void {
    const { list, btnInvite, boxInviting } = this.ui;
    const { hallInfos } = GuildPublicityProxy.re;
    const isWaiting = hallInfos.some(({ player }) => player?.playerId === GlobalData.player.playerId);
    list.array = hallInfos;
    btnInvite.visible = !isWaiting;
    boxInviting.visible = isWaiting;
  }
}
