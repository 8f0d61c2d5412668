import { RPMgr } from '#data/redpoint/RPMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ViewClass } from '#framework/view/BaseMediator';
import { TabHostMediator, type TabHostUI } from '#framework/view/TabHostMediator';
import { CmdCode } from '#protocol/codes';
import { OpenMgr } from './OpenMgr';

export interface FeatureTab {
  /**
   * Id of the game feature that the tab shows. The tab has the feature's name, and is hidden while the feature is
   * locked.
   */
  readonly fnId: number;
  readonly page: () => ViewClass;
  isThere?(): boolean;
  /** Path of the badge (red dot) that the tab shows. */
  badge?(): string;
}

const { ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;

const nameOf = ({ fnId }: FeatureTab): string => FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)?.name ?? '';

/** Base class of views with a tab for each unlocked game feature. `args.data`: id of the feature to show first. */
export abstract class FeatureTabs<U extends TabHostUI> extends TabHostMediator<U> {
  /** If the view is already open, opening it again only selects the requested tab. */
  override readonly goesOn = true;
  protected override _isSetDefaultTab = false;
  protected tabs = this.openTabs();

  /** All tabs in display order, including the tabs of locked game features, which are hidden. */
  protected abstract allTabs(): readonly FeatureTab[];

  private openTabs(): readonly FeatureTab[] {
    return this.allTabs().filter(({ fnId, isThere }) => OpenMgr.checkOpenId(fnId) && (isThere?.() ?? true));
  }

  protected override onInitUI(): void {
    super.onInitUI();
    this.closeIfEmpty();
    AppFacade.it.listen(
      this.ui,
      onAny([NotifyName.FUC_OPEN_NEW, CmdCode.FuncCloseBc, ACTIVITY_KNOWN, ACTIVITY_REWARDING], () =>
        this.updateTabs(),
      ),
    );
  }

  private closeIfEmpty(): void {
    if (this.tabs.length > 0) return;
    gameHooks.showTips(Language.p510);
    clock.once(1, this, this.destroy);
  }

  /** Updates the tabs if game features unlock or end while the view is open. */
  private updateTabs(): void {
    const tabs = this.openTabs();
    const ids = tabs.map(({ fnId }) => fnId);
    if (ids.join() === this.tabs.map(({ fnId }) => fnId).join()) return;
    const shown = this.tabs[this.selectedIndex]?.fnId ?? 0;
    this.delSubItem();
    this.tabs = tabs;
    this.addTabItems();
    this.showTab(Math.max(0, ids.indexOf(shown)));
    this.closeIfEmpty();
  }

  protected override getSubNameList(): readonly ViewClass[] {
    return this.tabs.map(({ page }) => page());
  }

  protected override addTabItems(): void {
    for (const tab of this.tabs) {
      const item = this.addTabItem(nameOf(tab));
      item.$varName = `tabFuncId${tab.fnId}`;
      if (tab.badge) RPMgr.setNode(item, tab.badge());
    }
    this.tab.visible = this.tabs.length > 1;
  }

  protected override updateUI(): void {
    this.showTab(
      Math.max(
        0,
        this.tabs.findIndex(({ fnId }) => fnId === this.args.data),
      ),
    );
  }

  protected override onTabChanged(): void {
    this.setTitle(nameOf(this.tabs[this.selectedIndex]!));
  }
}
