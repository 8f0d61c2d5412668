import { GlobalData } from '#data/player/GlobalData';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildNoctivagantJoinDetailDialogUI } from '#ui/guildNoctivagant/GuildNoctivagantJoinDetailDialog';
import { GuildNoctivagantProxy } from '../GuildNoctivagantProxy';
import { remindOfPatrol } from '../remindOfPatrol';

/** Guild members ranked by their patrol score. Officers can remind members who haven't joined the patrol yet. */
export class GuildNoctivagantJoinDetailDialog extends view(GuildNoctivagantJoinDetailDialogUI) {
  protected override listens(): EventHandlers {
    const { GuildNoctivagantInfo, GuildNoctivagantTips, GuildMemberList } = CmdCode;
    return onAny(
      [GuildNoctivagantInfo, GuildNoctivagantTips, GuildMemberList, NotifyName.Noctivagant_Change],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.lbName.text = GlobalData.player.nickname;
    ui.btnTip.clickHandler = () => {
      if (this.mayRemind) remindOfPatrol(ui.btnTip, 0);
      else UIHelper.showTips(Language.w55);
    };
    // Load the member list if it's missing, to find out whether the player may remind others to join the patrol.
    if (GuildProxy.re.guildMemberListData.length === 0)
      void submit(ui, () => GuildProxy.re.sendGuildMemberListReqMsg());
  }

  private get mayRemind(): boolean {
    return GuildProxy.re.getCanTip(GlobalData.player.playerId);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { re } = GuildNoctivagantProxy;
    const members = re.getRanked();
    const place = members.findIndex(({ playerId }) => playerId === GlobalData.player.playerId) + 1;
    ui.lbRank.text = `${place || '-'}`;
    ui.lbScore.text = `${re.getMyScore()}`;
    ui.btnTip.gray = !(this.mayRemind && re.isCanTipAll());
    ui.list.array = members.map((member, i) => ({ member, place: i + 1 }));
  }
}
