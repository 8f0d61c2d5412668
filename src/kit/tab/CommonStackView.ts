import { type Callback, call } from '#engine/Handler';
import { Box } from '#engine/ui/Box';
import { ViewStack } from '#engine/ui/ViewStack';
import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { embedView, fillParent } from '#framework/view/embedView';
import { getViewName, type ViewRef } from '#framework/view/Views';
import { loadedView, loadView } from '#framework/view/viewSources';

interface Page {
  readonly type: ViewRef;
  readonly name: string;
  args: unknown;
  view?: BaseMediator;
}

/**
 * Shows one of several pages in a view, and creates each page when it is first shown. Pages of the same class need
 * different names.
 */
export class CommonStackView extends ViewStack {
  private readonly pages: Page[] = [];
  private wanted = -1;

  constructor() {
    super();
    fillParent(this);
  }

  addViewClsAndData(type: ViewRef, name = getViewName(type), args?: unknown): void {
    this.pages.push({ type, name, args });
    this.addChild(fillParent(new Box()));
  }

  /** Sets the arguments that a page receives the next time it is shown. */
  setParams(index: number, args: unknown): void {
    const page = this.pages[index];
    if (page) page.args = args;
  }

  /** Returns a page, or undefined if it has never been shown. */
  getModule(index: number): BaseMediator | undefined {
    return this.pages[index]?.view;
  }

  /**
   * Shows a page. `made` is called if the page has to be created. If the player chooses another page while the code of
   * this one is still loading, this page doesn't open.
   */
  changeTab(index: number, made?: Callback): void {
    const page = this.pages[index];
    if (!page) return;
    this.wanted = index;
    const type = typeof page.type === 'string' ? loadedView(page.type) : page.type;
    if (!type) {
      void loadView(getViewName(page.type)).then((loaded) => {
        if (loaded && this.wanted === index && !this.destroyed) this.changeTab(index, made);
      });
      return;
    }
    const box = this.children[index]!;
    const open = AppFacade.it.retrieveMediator(page.name) as BaseMediator | undefined;
    page.view = open ?? embedView(type, page.name, page.args, box);
    this.selectedIndex = index;
    if (!open) {
      call(made);
      return;
    }
    open.args = page.args;
    box.addChild(open.getViewComponent());
    open.onReopen();
  }

  protected override onDestroy(): void {
    for (const { name, view } of this.pages) if (view) AppFacade.it.removeMediator(name);
  }
}
