import { view } from '#framework/view/view';
import type { CmdInvestLogVO } from '#protocol/net';
import { InvestTipsUI } from '#ui/invest/InvestTips';
import { InvestProxy } from '../InvestProxy';
import { formatNewsRecord } from './records';

/** News about the player's map points: battles, and teams that ran out of money. Marks the news as read. */
export class InvestTips extends view(InvestTipsUI)<readonly CmdInvestLogVO[]> {
  protected override onInitUI(): void {
    this.ui.list.array = this.args.map(formatNewsRecord);
    void InvestProxy.re.sendInvestRead();
  }
}
