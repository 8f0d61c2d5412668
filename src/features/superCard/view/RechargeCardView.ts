import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { ViewClass } from '#framework/view/BaseMediator';
import { TabHostMediator } from '#framework/view/TabHostMediator';
import { RechargeCardViewUI } from '#ui/recharge/RechargeCardView';
import { OpenMgr } from '../../funcOpen/OpenMgr';
import { privilegeWeeklyCardCtrl } from '../../privilege/badges';
import { PrivilegeWeeklyCardView } from '../../privilege/view/PrivilegeWeeklyCardView';
import { RechargeLifelongPrivilegeView } from './RechargeLifelongPrivilegeView';
import { SuperCardView } from './SuperCardView';

interface CardTab {
  readonly fnId: number;
  readonly page: ViewClass;
}

const { privilegeWeeklyCard, LifelongPrivilege, WeeklyCard } = eOpenRefId;
/** Not before the game runs: one of the pages is another feature's. */
const allTabs = (): readonly CardTab[] => [
  { fnId: privilegeWeeklyCard, page: PrivilegeWeeklyCardView },
  { fnId: LifelongPrivilege, page: RechargeLifelongPrivilegeView },
  { fnId: WeeklyCard, page: SuperCardView },
];

const nameOf = ({ fnId }: CardTab): string => FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)?.name ?? '';
const badgeOf = ({ fnId }: CardTab): string =>
  fnId === privilegeWeeklyCard ? privilegeWeeklyCardCtrl.path('privilegeWeeklyCard') : RPPathMgr.prePath(fnId);

/** Privileges and the card for a week, a tab for each that is open. `data` names the function to begin with. */
export class RechargeCardView extends TabHostMediator<RechargeCardViewUI> {
  static override readonly NAME: string = 'RechargeCardView';
  static override readonly layout = RechargeCardViewUI;
  protected override _isSetDefaultTab = false;
  private readonly tabs = allTabs().filter(({ fnId }) => OpenMgr.checkOpenId(fnId));

  protected override getSubNameList(): readonly ViewClass[] {
    return this.tabs.map(({ page }) => page);
  }

  protected override addTabItems(): void {
    const { tab } = this.ui;
    tab.labels = this.tabs.map(nameOf).join(',');
    tab.visible = this.tabs.length > 1;
    for (const [index, one] of this.tabs.entries()) {
      const item = tab.items[index]!;
      item.name = `tabFuncId${one.fnId}`;
      RPMgr.setNode(item, badgeOf(one));
    }
  }

  protected override updateUI(): void {
    const wanted = this.tabs.findIndex(({ fnId }) => fnId === this.args.data);
    this.showTab(Math.max(0, wanted));
  }

  protected override onTabChanged(): void {
    this.setTitle(nameOf(this.tabs[this.selectedIndex]!));
  }
}
