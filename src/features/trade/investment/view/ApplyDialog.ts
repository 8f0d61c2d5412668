import { getConstantRefNumber } from '#data/ref/constants';
import type { Node } from '#engine/Node';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ApplyDialogUI } from '#ui/investment/ApplyDialog';
import type { InvestmentWorldInfoVO } from '../InvestmentInfoVO';
import { InvestmentProxy } from '../InvestmentProxy';
import type { ProjectRowData } from './item/ProjectRow';

/** Lists the invitations to joint market listings that the player has received, the best projects first. */
export class ApplyDialog extends view(ApplyDialogUI) {
  protected override listens(): EventHandlers {
    const { InvestmentPersonalInvited, InvestmentInvitedBc } = CmdCode;
    return {
      ...onAny([InvestmentPersonalInvited, InvestmentInvitedBc], this.show),
      [CmdCode.InvestmentInWorld]: () => InvestmentProxy.re.sendInvestmentCheck(),
    };
  }

  protected override onInitUI(): void {
    const { btn } = this.ui;
    const { re } = InvestmentProxy;
    btn.clickHandler = () => submit(btn, () => re.decline(re.getInvitedsInfoVOs));
    void re.sendInvestmentCheck();
  }

  protected override updateUI(): void {
    this.show();
  }

  private show(): void {
    const { list, lblCount, btn } = this.ui;
    const invitations = [...InvestmentProxy.re.getInvitedsInfoVOs].sort(
      (a, b) => b.baseInfo.investmentOrder - a.baseInfo.investmentOrder || a.invitedTime - b.invitedTime,
    );
    lblCount.text = `${invitations.length}/${getConstantRefNumber('investmentApplicationForMax')}`;
    btn.visible = invitations.length > 0;
    list.array = invitations.map((invitation) => this.lineOf(invitation));
  }

  private lineOf(invitation: InvestmentWorldInfoVO): ProjectRowData {
    const { accept, decline } = Language.investment;
    const { re } = InvestmentProxy;
    return {
      project: invitation.baseInfo,
      owner: invitation,
      until: invitation.openUntil,
      lapsed: () => void re.sendInvestmentCheck(),
      buttons: [
        { label: accept, tap: (control: Node) => pushView(control, 'SelectCombineDialog', invitation.uniqueId) },
        { label: decline, tap: (control: Node) => submit(control, () => re.decline([invitation])) },
      ],
    };
  }
}
