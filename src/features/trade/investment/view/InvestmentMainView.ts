import type { ViewClass } from '#framework/view/BaseMediator';
import { InvestmentProxy } from '../InvestmentProxy';
import { InvestmentHost } from './InvestmentHost';
import { SubList } from './SubList';
import { SubProduct } from './SubProduct';

/** Investment view with the projects that the player can accept. Shown while no project is in progress. */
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
