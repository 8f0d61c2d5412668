import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Tab } from '#engine/ui/Tab';
import { AppFacade } from '../facade/AppFacade';
import type { ViewClass } from './BaseMediator';
import { BaseTabMediator } from './BaseTabMediator';
import { embedView } from './embedView';

/** Arguments for opening a view with tabs. */
export interface TabArgs {
  tabIndex: number;
  isDefaultOpen: boolean;
  subArgs?: any;
  data?: any;
}

export interface TabHostUI extends Node {
  tab: Tab;
  boxView: Node;
}

/**
 * View with a tab bar. Opens with a tab selected, unless `_isSetDefaultTab` is false. The page of a tab is created when
 * the tab is first selected.
 */
export abstract class TabHostMediator<U extends TabHostUI = TabHostUI> extends BaseTabMediator<U, TabArgs> {
  protected _isSetDefaultTab = true;
  private index = -1;
  /** Page of the selected tab. Stays set while the whole view is hidden. */
  private current: BaseTabMediator | undefined;
  private readonly pages = new Map<ViewClass, BaseTabMediator>();

  /** Classes of the pages, in the order of the tabs. */
  protected abstract getSubNameList(): readonly ViewClass[];
  protected getSubArgs(_index: number): unknown {
    return undefined;
  }
  protected addTabItems(): void {}
  protected isTabOpen(_index: number): boolean {
    return true;
  }
  protected showLockTip(_index: number): void {}
  protected setTabRedPoint(_on: boolean): void {}
  protected setSubTitle(_index: number): void {}
  protected onBeforeTabChanged(_page: BaseTabMediator, _index: number): void {}
  protected onTabChanged(_page: BaseTabMediator, _index: number): void {}

  protected override dealArgs(args: Partial<TabArgs> | undefined): TabArgs {
    return { tabIndex: 0, isDefaultOpen: true, ...args };
  }

  get selectedIndex(): number {
    return this.index;
  }
  get tab(): Tab {
    return this.ui.tab;
  }
  get boxView(): Node {
    return this.ui.boxView;
  }
  getSubMediator(index: number): BaseTabMediator | undefined {
    return this.pages.get(this.getSubNameList()[index]!);
  }
  getCurMediator(): BaseTabMediator | undefined {
    return this.current;
  }

  /** Appends a tab, greyed out if it is locked. */
  protected addTabItem(label: string): Button {
    const item = this.tab.addLabel(label);
    item.gray = !this.isTabOpen(this.tab.items.length - 1);
    return item;
  }

  /** Removes all tabs, for example to add others. The current page stays visible until the player selects a new tab. */
  protected delSubItem(): void {
    this.index = -1;
    this.tab.selectedIndex = -1;
    this.tab.labels = '';
  }

  /** Selects a tab and returns its page, or undefined if the tab is locked or doesn't exist. */
  showTab(index: number): BaseTabMediator | undefined {
    if (!(index >= 0 && index < this.tab.items.length)) return undefined;
    this.tab.selectedIndex = index;
    return this.index === index ? this.current : undefined;
  }

  protected override onInitUI(): void {
    const { tab, boxView } = this;
    this.addTabItems();
    boxView.mouseThrough = true;
    tab.selectHandler = (index: number) => this.onTab(index);
    this.setTabRedPoint(true);
    let firstOpen = -1;
    for (const [index, item] of tab.items.entries()) {
      const open = this.isTabOpen(index);
      item.gray = !open;
      if (open && firstOpen < 0) firstOpen = index;
    }
    if (!this._isSetDefaultTab) return;
    const start = Math.max(this.args.tabIndex, firstOpen);
    if (tab.selectedIndex === start) this.onTab(start);
    else tab.selectedIndex = start;
  }

  private onTab(index: number): void {
    if (index < 0 || index === this.index) return;
    if (!this.isTabOpen(index)) {
      this.showLockTip(index);
      this.tab.selectedIndex = this.index;
      return;
    }
    const last = this.current;
    if (last) {
      this.onBeforeTabChanged(last, this.index);
      last.byBeforeTabChanged(this.index);
      last.setVisible(false);
    }
    this.index = index;
    const page = this.enter(index);
    page.setVisible(true);
    this.setSubTitle(index);
    this.tab.selectedIndex = index;
    this.onTabChanged(page, index);
    page.byTabChanged(index);
  }

  /**
   * Shows or hides the view. Recreates the selected tab's page if it was removed, which happens when the same page
   * opens as a separate view.
   */
  override setVisible(on: boolean): void {
    super.setVisible(on);
    if (on && this.index >= 0 && !isAlive(this.current)) this.enter(this.index).setVisible(true);
  }

  private enter(index: number): BaseTabMediator {
    const type = this.getSubNameList()[index];
    if (!type) throw new Error(`必须设置对应的mediator!index:${index}`);
    const open = AppFacade.it.retrieveMediator(type.NAME) as BaseTabMediator | undefined;
    open?.onReuse(index);
    if (open && open === this.pages.get(type)) open.args = this.getSubArgs(index);
    this.current = open ?? (embedView(type, type.NAME, this.getSubArgs(index), this.boxView) as BaseTabMediator);
    this.pages.set(type, this.current);
    return this.current;
  }

  protected override onClose(): void {
    this.setTabRedPoint(false);
    this.index = -1;
    this.removeAllSub();
    this.tab.selectHandler = null;
    this.tab.selectedIndex = -1;
  }

  removeAllSub(): void {
    const pages = [...this.pages.values()].filter(isAlive);
    this.pages.clear();
    this.current = undefined;
    for (const page of pages) AppFacade.it.removeMediator(page.mediatorName);
  }
}

const isAlive = (page: BaseTabMediator | undefined): boolean =>
  page !== undefined && AppFacade.it.retrieveMediator(page.mediatorName) === page;
