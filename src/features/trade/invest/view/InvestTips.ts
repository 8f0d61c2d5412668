import { view } from '#framework/view/view';
import type { CmdInvestLogVO } from '#protocol/net';
import { InvestTipsUI } from '#ui/invest/InvestTips';
import { InvestProxy } from '../InvestProxy';
import { newsLine } from './records';

/** What happened at her points while she was away. */
export class InvestTips extends view(InvestTipsUI)<readonly CmdInvestLogVO[]> {
  protected override onInitUI(): void {
    this.ui.list.array = this.args.map(newsLine);
    void InvestProxy.re.sendInvestRead();
  }
}
