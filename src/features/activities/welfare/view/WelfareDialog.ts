import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { view } from '#framework/view/view';
import { trackTap } from '#kit/dialog/trackTap';
import { HelpBtnScript } from '#kit/script/HelpBtnScript';
import { CommonStackView } from '#kit/tab/CommonStackView';
import { bindTabs } from '#kit/view/bindTabs';
import { GameCmd } from '#platform/GameCmd';
import { CmdCode } from '#protocol/codes';
import { WelfareDialogUI } from '#ui/welfare/WelfareDialog';
import { availableWelfareTabs, type eWelfareType, type WelfareTab } from '../welfareTabs';

/** Sign-ins and free gifts, with a tab for each kind. Features add their tabs with `addWelfareTab`. */
export class WelfareDialog extends view(WelfareDialogUI, eOpenRefId.welfare)<
  readonly [tab?: eWelfareType] | undefined
> {
  private pages: CommonStackView | null = null;
  private shown: eWelfareType | undefined;

  protected override listens(): EventHandlers {
    return { [CmdCode.HourRefreshBc]: (hour) => void (hour === 0 && this.beginDay()) };
  }

  /**
   * Rebuilds the tabs at midnight, since some tabs appear or disappear on a new day. Keeps the selected tab if it still
   * exists.
   */
  private async beginDay(): Promise<void> {
    await GameCmd.newDay;
    if (!this.ui.destroyed) this.showTabs(this.shown);
  }

  protected override updateUI(): void {
    this.showTabs(this.args?.[0]);
  }

  /** Shows the available tabs and selects the requested one. Default: the first tab with a badge. */
  private showTabs(wanted: eWelfareType | undefined): void {
    const { listBottom, boxContent } = this.ui;
    const tabs = availableWelfareTabs();
    const pages = new CommonStackView();
    this.pages?.destroy();
    this.pages = boxContent.addChild(pages);
    for (const { view, args } of tabs) pages.addViewClsAndData(view, view, args);
    const asked = tabs.findIndex(({ type }) => type === wanted);
    for (const { badge } of tabs) badge?.check();
    const waiting = tabs.findIndex(({ badge }) => badge && RPMgr.isShow(badge.path()));
    bindTabs(listBottom, tabs, {
      label: (tab) => tab.title(),
      badge: (tab) => tab.badge?.path(),
      first: [asked, waiting, 0].find((index) => index >= 0),
      select: (tab, index) => {
        this.shown = tab.type;
        pages.changeTab(index);
        this.showTop(tab);
      },
    });
    for (const [index, item] of listBottom.items.entries()) item.$varName = `WelfareType${tabs[index]?.type}`;
  }

  private showTop({ title, counters, help = [] }: WelfareTab): void {
    const { btnRemark, viewRes, viewRes1, viewRes2 } = this.ui;
    this.setTitle(title());
    for (const [index, counter] of [viewRes, viewRes1, viewRes2].entries()) {
      counter.dataSource = counters[index] ?? 0;
    }
    btnRemark.clickHandler = help.length > 0 ? () => explain(btnRemark, help) : null;
    // Show the help button only if it has a tap handler: setting `sysId` updates the button's visibility.
    btnRemark.getScript(HelpBtnScript).sysId = 0;
  }
}

function explain(tapped: Node, texts: readonly number[]): void {
  trackTap(tapped, 'CommonHelpDialog');
  for (const id of texts) DialogViewManager.ins().push('CommonHelpDialog', [id]);
}
