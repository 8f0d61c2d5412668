import { eState } from '#framework/enums/investment';
import { ViewMgr } from '#framework/view/ViewMgr';
import { InvestmentProxy } from './InvestmentProxy';

/** Opens the payment view if a project is in progress, otherwise the view with the offered projects. */
export function enterInvestment(): void {
  const isPaying = InvestmentProxy.re.getTypeInvestmentInfoVOs1(eState.capitalInjection).length > 0;
  const [view, other] = isPaying
    ? (['InvestmentStepMainMediator', 'InvestmentMainView'] as const)
    : (['InvestmentMainView', 'InvestmentStepMainMediator'] as const);
  ViewMgr.it.push(view, undefined, () => ViewMgr.it.popByName(other));
}
