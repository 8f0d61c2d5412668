import { view } from '#framework/view/view';
import type { CmdInvestLogVO } from '#protocol/net';
import { InvestTipsUI } from '#ui/invest/InvestTips';
import { InvestProxy } from '../InvestProxy';
import { formatNewsRecord } from './records';

/** Shows unread battles and ended stays at the player's points, and marks them as read. */
export class InvestTips extends view(InvestTipsUI)<readonly CmdInvestLogVO[]> {
  protected override onInitUI(): void {
    this.ui.list.array = this.args.map(formatNewsRecord);
    void InvestProxy.re.sendInvestRead();
  }
}
