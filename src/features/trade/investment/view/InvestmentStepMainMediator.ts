import type { ViewClass } from '#framework/view/BaseMediator';
import { InvestmentHost } from './InvestmentHost';
import { SubProduct } from './SubProduct';
import { SubStep } from './SubStep';

/** Both investment views can exist for a moment, so each needs a tab class with its own name. */
class SubProduct1 extends SubProduct {
  static override readonly NAME: string = 'SubProduct1';
}

/** Investment view with the project in progress. */
export class InvestmentStepMainMediator extends InvestmentHost {
  static override readonly NAME: string = 'InvestmentStepMainMediator';

  protected override getSubNameList(): readonly ViewClass[] {
    return [SubStep, SubProduct1];
  }
}
