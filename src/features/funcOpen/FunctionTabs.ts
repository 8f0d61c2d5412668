import { RPMgr } from '#data/redpoint/RPMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ViewClass } from '#framework/view/BaseMediator';
import { TabHostMediator, type TabHostUI } from '#framework/view/TabHostMediator';
import { OpenMgr } from './OpenMgr';

export interface FunctionTab {
  /** Its function: the tab is called like it, and there only while it is open. */
  readonly fnId: number;
  readonly page: () => ViewClass;
  isThere?(): boolean;
  /** The path of its badge. */
  badge?(): string;
}

const nameOf = ({ fnId }: FunctionTab): string => FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)?.name ?? '';

/** A tab for each of some functions that is open. `data` names the one to begin with. */
export abstract class FunctionTabs<U extends TabHostUI> extends TabHostMediator<U> {
  protected override _isSetDefaultTab = false;
  protected readonly tabs = this.allTabs().filter((tab) => OpenMgr.checkOpenId(tab.fnId) && (tab.isThere?.() ?? true));

  /** In their order. */
  protected abstract allTabs(): readonly FunctionTab[];

  protected override onInitUI(): void {
    super.onInitUI();
    if (this.tabs.length > 0) return;
    gameHooks.showTips(Language.p510);
    clock.once(1, this, this.destroy);
  }

  protected override getSubNameList(): readonly ViewClass[] {
    return this.tabs.map(({ page }) => page());
  }

  protected override addTabItems(): void {
    const { tab } = this.ui;
    tab.labels = this.tabs.map(nameOf).join(',');
    tab.visible = this.tabs.length > 1;
    for (const [index, { fnId, badge }] of this.tabs.entries()) {
      const item = tab.items[index]!;
      item.name = `tabFuncId${fnId}`;
      if (badge) RPMgr.setNode(item, badge());
    }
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
