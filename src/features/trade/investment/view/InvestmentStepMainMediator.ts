import type { ViewClass } from '#framework/view/BaseMediator';
import { InvestmentHost } from './InvestmentHost';
import { SubProduct } from './SubProduct';
import { SubStep } from './SubStep';

/** `SubProduct` under a second name: both investment views can exist at once, and view names must be unique. */
class SubProduct1 extends SubProduct {
  static override readonly NAME: string = 'SubProduct1';
}

/** Investment view while a project is in progress. Otherwise, the game shows `InvestmentMainView`. */
export class InvestmentStepMainMediator extends InvestmentHost {
  static override readonly NAME: string = 'InvestmentStepMainMediator';

  protected override getSubNameList(): readonly ViewClass[] {
    return [SubStep, SubProduct1];
  }
}
