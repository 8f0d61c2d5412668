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
 * Lets the player choose a finished project to list on the market together with another player's project. The argument
 * is the id of the other player's project. If `InvestmentProxy` doesn't have that project, the argument is its data,
 * for example after a tap on a chat message.
 */
export class SelectCombineDialog extends view(SelectCombineDialogUI, eOpenRefId.investor)<
  number | InvestmentWorldInfoVO
> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.InvestmentPersonalInvited]: this.show,
      // Reload the offers: another player has just listed a project on the market, maybe the one in this dialog.
      [CmdCode.InvestmentInfoBc]: () => {
        if (this.other) this.show();
        void fetchInvestmentOffers();
      },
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
        // Close the dialog even if the server refuses the request: one of the two projects may already be listed.
        this.destroy();
      };
      const button = { label: Language.investment.accept, tap };
      return { project: baseInfo, buttons: [button] };
    });
  }
}
