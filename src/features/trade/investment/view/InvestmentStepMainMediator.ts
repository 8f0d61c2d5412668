import type { ViewClass } from '#framework/view/BaseMediator';
import { InvestmentHost } from './InvestmentHost';
import { SubProduct } from './SubProduct';
import { SubStep } from './SubStep';

/** Both hosts may be there for a moment, and each has pages of its own. */
class SubProduct1 extends SubProduct {
  static override readonly NAME: string = 'SubProduct1';
}

/** The project that she pays for. */
export class InvestmentStepMainMediator extends InvestmentHost {
  static override readonly NAME: string = 'InvestmentStepMainMediator';

  protected override getSubNameList(): readonly ViewClass[] {
    return [SubStep, SubProduct1];
  }
}
