import { RPMgr } from '#data/redpoint/RPMgr';
import { PrivilegeType } from '#features/payments/privilege/PrivilegeRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TabHostMediator } from '#framework/view/TabHostMediator';
import { view } from '#framework/view/view';
import { InvestmentMainUI } from '#ui/investment/InvestmentMain';
import { RPInvestmentPath } from '../RPInvestmentPath';

const PRODUCTS = 1;

/** Base class of the two investment views: one to choose a project, the other to pay for the project. */
export abstract class InvestmentHost extends view(InvestmentMainUI, eOpenRefId.investor, TabHostMediator) {
  protected override onInitUI(): void {
    const { tab, privilegeCell } = this.ui;
    super.onInitUI();
    RPMgr.setNode(tab.items[PRODUCTS], RPInvestmentPath.rewardBasePath());
    privilegeCell.update(PrivilegeType.investor);
  }
}
