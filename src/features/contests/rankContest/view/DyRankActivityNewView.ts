import { EFnId } from '#framework/enums/EFnId';
import type { ViewName } from '#framework/view/Views';
import { view } from '#framework/view/view';
import { HelpBtnScript } from '#kit/script/HelpBtnScript';
import { CommonStackView } from '#kit/tab/CommonStackView';
import { bindTabs } from '#kit/view/bindTabs';
import { DyRankActivityViewUI } from '#ui/rankContest/DyRankActivityView';
import { type ContestPage, openContestPages } from '../contestPages';

/** The contests, and what other features have beside them. */
export class DyRankActivityNewView extends view(DyRankActivityViewUI, EFnId.dyRankActivity)<
  { readonly tabIndex: number } | { readonly page: ViewName } | undefined
> {
  static override readonly NAME: string = 'DyRankActivityNewView';

  protected override onInitUI(): void {
    const stack = this.ui.boxContent.addChild(new CommonStackView());
    const pages = openContestPages();
    for (const { view } of pages) stack.addViewClsAndData(view, view, undefined);
    const { args } = this;
    const first = args && 'page' in args ? pages.findIndex(({ view }) => view === args.page) : (args?.tabIndex ?? 0);
    bindTabs(this.ui.tab, pages, {
      label: ({ title }) => title(),
      badge: ({ badge }) => badge?.path(),
      first: Math.max(0, first),
      select: (page, index) => {
        stack.changeTab(index);
        this.showTop(page);
      },
    });
  }

  private showTop({ title, counters = [], help = 0 }: ContestPage): void {
    const { btnTips, viewRes, viewRes1, viewRes2 } = this.ui;
    this.setTitle(title());
    for (const [index, counter] of [viewRes, viewRes1, viewRes2].entries()) counter.dataSource = counters[index] ?? 0;
    btnTips.getScript(HelpBtnScript).sysId = help;
  }
}
