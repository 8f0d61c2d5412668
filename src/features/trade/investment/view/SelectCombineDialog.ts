import type { Node } from '#engine/Node';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eState } from '#framework/enums/investment';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SelectCombineDialogUI } from '#ui/investment/SelectCombineDialog';
import { fetchInvestmentOffers } from '../badges';
import { InvestmentWorldInfoVO } from '../InvestmentInfoVO';
import { InvestmentProxy } from '../InvestmentProxy';

/**
 * Lets players choose which of their finished projects to list on the market together with another player's project.
 * The argument is the id of the other project, or its data if the proxy doesn't know the project, for example from a
 * chat message.
 */
export class SelectCombineDialog extends view(SelectCombineDialogUI, eOpenRefId.investor)<
  number | InvestmentWorldInfoVO
> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.InvestmentPersonalInvited]: this.show,
      // Another player has chosen one of the player's projects for a joint market listing, maybe together with the
      // project shown here. Reload the offers to check whether the shown project is still available.
      [CmdCode.InvestmentInfoBc]: () => {
        if (this.other) this.show();
        void fetchInvestmentOffers();
      },
      // The joint market listing is complete.
      [CmdCode.InvestmentListingTogether]: () => this.destroy(),
    };
  }

  private get other(): InvestmentWorldInfoVO | undefined {
    const { args } = this;
    if (args instanceof InvestmentWorldInfoVO) return args;
    return InvestmentProxy.re.getInvestmentWorldInfoVO(args) ?? InvestmentProxy.re.getInvitedsInfoVO(args);
  }

  protected override updateUI(): void {
    if (this.other) this.show();
    void fetchInvestmentOffers();
  }

  private show(): void {
    const { target, listTotal } = this.ui;
    const { other } = this;
    if (!other) {
      gameHooks.showTips(Language.w73);
      this.destroy();
      return;
    }
    const { re } = InvestmentProxy;
    const own = re.getTypeInvestmentInfoVOs1(eState.endOfProject);
    target.show({ project: other.baseInfo, owner: other });
    listTotal.array = own.map(({ baseInfo, uniqueId }) => {
      const list = () => re.sendInvestmentListingTogether(uniqueId, other.playerId, other.uniqueId);
      const tap = async (control: Node): Promise<void> => {
        await submit(control, list);
        // Also close after a refusal: another player was faster.
        this.destroy();
      };
      const button = { label: Language.investment.accept, tap };
      return { project: baseInfo, buttons: [button] };
    });
  }
}
