import { GlobalData } from '#data/player/GlobalData';
import type { Listens } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildNoctivagantJoinDetailDialogUI } from '#ui/guildNoctivagant/GuildNoctivagantJoinDetailDialog';
import { GuildProxy } from '../../guild/GuildProxy';
import { GuildNoctivagantProxy } from '../GuildNoctivagantProxy';
import { remind } from '../remind';

/** The members by their best outfit of the night. Officers remind those who haven't come. */
export class GuildNoctivagantJoinDetailDialog extends view(GuildNoctivagantJoinDetailDialogUI) {
  protected override listens(): Listens {
    return { [CmdCode.GuildNoctivagantTips]: this.showList, [CmdCode.GuildMemberList]: this.showList };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { playerId, nickname } = GlobalData.player;
    ui.lbName.text = nickname;
    ui.lbRank.text = `${GuildNoctivagantProxy.re.getRanked().findIndex((one) => one.playerId === playerId) + 1 || '-'}`;
    ui.lbScore.text = `${GuildNoctivagantProxy.re.getMyScore()}`;
    ui.btnTip.clickHandler = () => {
      if (this.mayRemind) remind(ui.btnTip, 0);
      else UIHelper.showTips(Language.w55);
    };
    // Who may remind is told with the members.
    if (GuildProxy.re.guildMemberListData.length === 0) void ask(ui, () => GuildProxy.re.sendGuildMemberListReqMsg());
  }

  private get mayRemind(): boolean {
    return GuildProxy.re.getCanTip(GlobalData.player.playerId);
  }

  protected override updateUI(): void {
    this.showList();
  }

  private showList(): void {
    const { re } = GuildNoctivagantProxy;
    this.ui.btnTip.gray = !(this.mayRemind && re.isCanTipAll());
    this.ui.list.array = re.getRanked().map((member, i) => ({ member, place: i + 1 }));
  }
}
