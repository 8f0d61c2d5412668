import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eState } from '#framework/enums/investment';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SubProductUI } from '#ui/investment/SubProduct';
import { InvestmentProxy } from '../InvestmentProxy';
import { projectCapacity } from '../means';
import { RPInvestmentPath } from '../RPInvestmentPath';

/** Tab with finished projects that the player can list on the market or claim the reward for. */
export class SubProduct extends view(SubProductUI, eOpenRefId.investor, BaseTabMediator) {
  protected override listens(): EventHandlers {
    const { InvestmentInfoBc, InvestmentReward, InvestmentSendInvitation, InvestmentCancelInvitation } = CmdCode;
    const { InvestmentListingTogether, InvestmentList } = CmdCode;
    return {
      ...onAny([InvestmentInfoBc, InvestmentReward, InvestmentSendInvitation, InvestmentCancelInvitation], this.show),
      ...onAny([InvestmentListingTogether, InvestmentList], this.show),
    };
  }

  protected override onInitUI(): void {
    const { btn } = this.ui;
    btn.clickHandler = () => pushView(btn, 'ApplyDialog');
    RPMgr.setNode(btn, RPInvestmentPath.applyPath());
  }

  override byTabChanged(): void {
    this.show();
  }

  private show(): void {
    const { listInvestmentProject, labNum } = this.ui;
    const { re } = InvestmentProxy;
    const projects = [
      ...[...re.getTypeInvestmentInfoVOs1(eState.listing)].reverse(),
      ...re.getTypeInvestmentInfoVOs1(eState.endOfProject),
    ];
    listInvestmentProject.array = projects;
    labNum.text = `${projects.length}/${projectCapacity()}`;
  }
}
