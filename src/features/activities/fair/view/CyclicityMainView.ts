import { RPMgr } from '#data/redpoint/RPMgr';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { CyclicityType } from '#framework/enums/activities';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import type { ViewClass } from '#framework/view/BaseMediator';
import { view } from '#framework/view/view';
import { BaseActivityTabMediator } from '#kit/activity/BaseActivityTabMediator';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { CyclicityMainViewUI } from '#ui/fair/CyclicityMainView';
import { cyclicityActivityCtrl } from '../badges';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';
import { FAIR_TOKEN } from '../CyclicityRules';
import { CyclicityChargeView } from './CyclicityChargeView';
import { CyclicityCollectView } from './CyclicityCollectView';
import { CyclicityInvestmentView } from './CyclicityInvestmentView';
import { CyclicityLoginView } from './CyclicityLoginView';
import { CyclicityShopView } from './CyclicityShopView';
import { CyclicitySummonView } from './CyclicitySummonView';
import { CyclicityTaskView } from './CyclicityTaskView';

/** View class for each page of the fair. The pages `treasureRank` and `treasure` have no view, and are never shown. */
const PAGES: Partial<Record<CyclicityType, ViewClass>> = {
  [CyclicityType.login]: CyclicityLoginView,
  [CyclicityType.shop]: CyclicityShopView,
  [CyclicityType.task]: CyclicityTaskView,
  [CyclicityType.summon]: CyclicitySummonView,
  [CyclicityType.investment]: CyclicityInvestmentView,
  [CyclicityType.charge]: CyclicityChargeView,
  [CyclicityType.collect]: CyclicityCollectView,
};

interface Page {
  readonly kind: CyclicityType;
  readonly label: string;
  readonly type: ViewClass;
}

/** Main view of the fair, with a tab for each enabled page. The argument `data` selects the first page to show. */
export class CyclicityMainView extends view(
  CyclicityMainViewUI,
  eOpenRefId.CyclicityActivity,
  BaseActivityTabMediator,
) {
  protected override _isSetDefaultTab = false;
  private offered: readonly Page[] = [];

  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.CyclicityActivity;
  }

  protected override listens(): EventHandlers {
    return { [CmdCode.CyclicityActivityInfo]: this.fill };
  }

  /** Requests the fair's data. The tabs are added by `fill` when the response arrives. */
  protected override onInitUI(): void {
    const activity = bindActivity(this, CmdEnumActivityType.CyclicityActivity);
    if (!activity) return;
    this.setTitle(activity.title);
    void CyclicityActivityProxy.re.sendCyclicityActivityInfo();
  }

  private fill(): void {
    if (this.offered.length > 0) return;
    this.offered = (CyclicityActivityProxy.re.info?.pages ?? []).flatMap(({ desc, open }, index) => {
      const type = PAGES[(index + 1) as CyclicityType];
      return type && open > 0 ? { kind: index + 1, label: desc, type } : [];
    });
    super.onInitUI();
    this.updateUI();
  }

  protected override getSubNameList(): readonly ViewClass[] {
    return this.offered.map(({ type }) => type);
  }

  protected override addTabItems(): void {
    const { tab } = this.ui;
    tab.labels = this.offered.map(({ label }) => label).join(',');
    tab.visible = this.offered.length > 1;
    for (const [index, { kind }] of this.offered.entries()) {
      RPMgr.setNode(tab.items[index], cyclicityActivityCtrl.path(kind));
    }
  }

  protected override updateUI(): void {
    const wanted = this.offered.findIndex(({ kind }) => kind === this.args?.data);
    this.showTab(Math.max(0, wanted));
  }

  protected override onTabChanged(): void {
    const { kind } = this.offered[this.selectedIndex]!;
    const { viewRes, viewRes1 } = this.ui;
    const counters = kind === CyclicityType.summon ? [FAIR_TOKEN] : [];
    const [first, second = 0] = [...counters, eCURRENCY_INITIAL_TYPE.DIAMONDS];
    viewRes.dataSource = first;
    viewRes1.dataSource = second;
    CyclicityActivityProxy.re.setRed(kind);
  }
}
