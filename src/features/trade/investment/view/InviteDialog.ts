import { eState } from '#framework/enums/investment';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import type { CmdOtherPlayerDescVO } from '#protocol/net';
import { InviteDialogUI } from '#ui/investment/InviteDialog';
import { InvestmentProxy } from '../InvestmentProxy';
import { invitationOf } from './invitation';

type Friend = Pick<CmdOtherPlayerDescVO, 'playerId' | 'nickname' | 'playerPersonality'>;

/** Invites a friend to a joint market listing with one of the player's finished projects. */
export class InviteDialog extends view(InviteDialogUI)<Friend> {
  protected override listens(): EventHandlers {
    const { InvestmentCancelInvitation, InvestmentSendInvitation, InvestmentInfoBc } = CmdCode;
    return onAny([InvestmentCancelInvitation, InvestmentSendInvitation, InvestmentInfoBc], this.showProjects);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { playerId, nickname, playerPersonality } = this.args;
    ui.labName.text = nickname;
    ui.viewHead.setData(playerPersonality);
    ui.viewHead.leadTo(playerId);
    ui.relation.show('friend');
    this.showProjects();
  }

  private showProjects(): void {
    const projects = InvestmentProxy.re.getTypeInvestmentInfoVOs1(eState.endOfProject);
    this.ui.list.array = projects.map((project) => ({
      ...invitationOf(project, this.args.playerId),
      project: project.baseInfo,
      lapsed: () => this.showProjects(),
    }));
  }
}
