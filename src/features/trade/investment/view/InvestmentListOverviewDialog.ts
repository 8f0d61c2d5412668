import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { InvestmentListOverviewDialogUI } from '#ui/investment/InvestmentListOverviewDialog';
import { InvestmentProxy } from '../InvestmentProxy';

/** Lists all trades in which players can invest, such as glassmaking, with special reward or unlock condition. */
export class InvestmentListOverviewDialog extends view(InvestmentListOverviewDialogUI, eOpenRefId.investor) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.InvestmentHistory, CmdCode.InvestmentHistoryBc], () => {
      this.ui.listTotal.array = InvestmentProxy.re.verInvestmentHistoryInfoVOs;
    });
  }

  protected override onInitUI(): void {
    void InvestmentProxy.re.sendInvestmentHistory();
  }
}
