import { view } from '#framework/view/view';
import type { CmdInvestLogVO } from '#protocol/net';
import { InvestTipsUI } from '#ui/invest/InvestTips';
import { InvestProxy } from '../InvestProxy';
import { formatNewsRecord } from './records';

/**
 * Dialog about unread events at the player's map points: battles, and teams that came home because their money was
 * spent. Marks the events as read.
 */
export class InvestTips extends view(InvestTipsUI)<readonly CmdInvestLogVO[]> {
  protected override onInitUI(): void {
    this.ui.list.array = this.args.map(formatNewsRecord);
    void InvestProxy.re.sendInvestRead();
  }
}
