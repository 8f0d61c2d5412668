import { view } from '#framework/view/view';
import { fitHeight } from '#kit/list/fitList';
import type { CmdInvestLogVO } from '#protocol/net';
import { InvestTipsUI } from '#ui/invest/InvestTips';
import { InvestProxy } from '../InvestProxy';
import { newsLine } from './records';

const MOST = 640;

/** What happened at her points while she was away. */
export class InvestTips extends view(InvestTipsUI)<readonly CmdInvestLogVO[]> {
  protected override onInitUI(): void {
    this.ui.list.array = this.args.map(newsLine);
    fitHeight(this.ui.list, MOST);
    void InvestProxy.re.sendInvestRead();
  }
}
