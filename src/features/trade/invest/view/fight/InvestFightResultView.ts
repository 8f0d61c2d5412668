import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { InvestFightResultViewUI } from '#ui/invest/fight/InvestFightResultView';
import type { InvestFightPlayerVO } from '../../InvestFightUtils';

/** Result of a battle, with the money that both sides have left. A tap anywhere closes the view. */
export class InvestFightResultView extends view(InvestFightResultViewUI)<
  readonly [win: boolean, attacker: InvestFightPlayerVO, defender: InvestFightPlayerVO]
> {
  protected override onInitUI(): void {
    const { ui } = this;
    const [win, attacker, defender] = this.args;
    ui.lblResult.text = win ? Language.warVictory : Language.warDefeat;
    ui.head1.setResultHead(attacker, win);
    ui.head2.setResultHead(defender, !win);
    ui.on('click', this, () => this.destroy());
  }

  protected override onClose(): void {
    AppFacade.it.tell(NotifyName.InvestFightEnd, this.args[0]);
    ViewMgr.it.popByName('InvestFightView');
  }
}
