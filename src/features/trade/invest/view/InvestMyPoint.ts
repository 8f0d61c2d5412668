import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { InvestMyPointUI } from '#ui/invest/InvestMyPoint';
import type { InvestPointInfoVO } from '../InvestPointInfoVO';
import { withdrawTeam } from './withdrawTeam';

/** Dialog about a map point that the player holds. Closes when the player no longer holds the map point. */
export class InvestMyPoint extends view(InvestMyPointUI)<InvestPointInfoVO> {
  protected override listens(): EventHandlers {
    return { [CmdCode.InvestPointBc]: () => (this.args.isMine ? this.updateUI() : this.destroy()) };
  }

  protected override updateUI(): void {
    const point = this.args;
    const tap = async (control: Parameters<typeof withdrawTeam>[0]): Promise<void> => {
      if (await withdrawTeam(control, point)) this.destroy();
    };
    this.ui.point.show({ point, main: { label: Language.warWithdraw, tap }, ended: () => this.destroy() });
  }
}
