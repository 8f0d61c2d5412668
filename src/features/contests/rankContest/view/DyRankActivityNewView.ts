import { EFnId } from '#framework/enums/EFnId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import type { ViewName } from '#framework/view/Views';
import { view } from '#framework/view/view';
import { HelpBtnScript } from '#kit/script/HelpBtnScript';
import { CommonStackView } from '#kit/tab/CommonStackView';
import { bindTabs } from '#kit/view/bindTabs';
import { DyRankActivityViewUI } from '#ui/rankContest/DyRankActivityView';
import { type ContestPage, contestPages, visibleContestPages } from '../contestPages';

const { ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH } = DynamicActivityNames;

/** Main view of the ranking contests. Each tab is a page that a feature has added with `addContestPage`. */
export class DyRankActivityNewView extends view(DyRankActivityViewUI, EFnId.dyRankActivity)<
  { readonly tabIndex: number } | { readonly page: ViewName } | undefined
> {
  static override readonly NAME: string = 'DyRankActivityNewView';
  private readonly stack = new CommonStackView();
  private pages: readonly ContestPage[] = [];
  private shown: ContestPage | undefined;

  protected override listens(): EventHandlers {
    const { FUC_OPEN_NEW, MAIN_CITY_ROLLING } = NotifyName;
    return onAny([ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, FUC_OPEN_NEW, MAIN_CITY_ROLLING], this.addTabs);
  }

  protected override onInitUI(): void {
    this.ui.boxContent.addChild(this.stack);
    for (const { view } of contestPages()) this.stack.addViewClsAndData(view, view);
  }

  protected override updateUI(): void {
    const { args, shown } = this;
    const pages = visibleContestPages();
    const wanted = args && 'page' in args ? pages.find(({ view }) => view === args.page) : pages[args?.tabIndex ?? -1];
    this.showTabs(pages, wanted ?? shown);
  }

  /** Adds tabs that become available while the view is open. Tabs of ended contests stay until the view closes. */
  private addTabs(): void {
    const pages = contestPages().filter((page) => this.pages.includes(page) || visibleContestPages().includes(page));
    if (pages.length > this.pages.length) this.showTabs(pages, this.shown);
  }

  private showTabs(pages: readonly ContestPage[], first: ContestPage | undefined): void {
    this.pages = pages;
    bindTabs(this.ui.tab, pages, {
      label: ({ title }) => title(),
      badge: ({ badge }) => badge?.path(),
      first: Math.max(0, pages.indexOf(first!)),
      select: (page) => this.show(page),
    });
  }

  private show(page: ContestPage): void {
    if (page === this.shown) return;
    this.shown = page;
    const { title, help = 0 } = page;
    const counters = page.counters?.() ?? [];
    const { btnTips, viewRes, viewRes1, viewRes2 } = this.ui;
    this.stack.changeTab(contestPages().indexOf(page));
    this.setTitle(title());
    for (const [index, counter] of [viewRes, viewRes1, viewRes2].entries()) counter.dataSource = counters[index] ?? 0;
    btnTips.getScript(HelpBtnScript).sysId = help;
  }
}
