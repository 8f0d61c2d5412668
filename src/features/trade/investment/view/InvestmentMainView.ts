import type { ViewClass } from '#framework/view/BaseMediator';
import { InvestmentProxy } from '../InvestmentProxy';
import { InvestmentHost } from './InvestmentHost';
import { SubList } from './SubList';
import { SubProduct } from './SubProduct';

/** Projects that she may take, while she pays for none. */
export class InvestmentMainView extends InvestmentHost {
  static override readonly NAME: string = 'InvestmentMainView';

  protected override getSubNameList(): readonly ViewClass[] {
    return [SubList, SubProduct];
  }

  protected override onInitUI(): void {
    super.onInitUI();
    void InvestmentProxy.re.sendInvestmentList();
  }
}
