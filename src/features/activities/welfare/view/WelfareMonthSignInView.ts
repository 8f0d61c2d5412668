/*
 * Shows the gifts of the current sign-in round as a grid, with the player's progress above it.
 * Opening the view requests the data, and each sign-in message from the server redraws the labels
 * and all cells. The cells work out their own state and handle taps themselves.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { WelfareMonthSignInViewUI } from '#ui/welfare/WelfareMonthSignInView';
import { WelfareProxy } from '../WelfareProxy';
import { MonthSignInRefMgr } from '../WelfareRefs';
import type { WelfareMonthSignInItem } from './item/WelfareMonthSignInItem';

const COLUMNS = 5;

export class WelfareMonthSignInView extends view(WelfareMonthSignInViewUI, eOpenRefId.welfare) {
  /** Whether the list has scrolled to today. Later updates keep the player's scroll position. */
  private hasScrolledToToday = false;

  protected override listens(): EventHandlers {
    return onAny([CmdCode.MonthSignInInfo, CmdCode.MonthSignIn, CmdCode.MonthSignInAgainBc], this.updateUI);
  }

  protected override onInitUI(): void {
    const { listItem } = this.ui;
    // Alternates the tint by grid row: cells 0 to 4 get the first one, cells 5 to 9 the second.
    listItem.renderHandler = (cell: WelfareMonthSignInItem, index: number) =>
      cell.setData(listItem.array[index], Math.floor(index / COLUMNS) % 2 === 0);
    void WelfareProxy.re.sendMonthSignInInfo();
  }

  protected override updateUI(): void {
    const { labProgress, labDay, listItem } = this.ui;
    const month = WelfareProxy.re.monthSignInInfoVO;
    // There is no data before the first answer from the server, which calls this method again.
    if (!month) return;
    // Converts a row id to its day in the round. An id without a row, such as 0 before the first
    // sign-in of a round, gives day 0.
    const placeOf = (refId: number): number => MonthSignInRefMgr.it.getMonthSignInRefById(refId)?.sort ?? 0;
    const rows = month.getMonthSignInRefs();
    labProgress.text = `${placeOf(month.progressRefId)}/${rows.length}`;
    labDay.text = `${placeOf(month.currRefId)}${Language.p71}`;
    listItem.array = rows;
    if (this.hasScrolledToToday) return;
    this.hasScrolledToToday = true;
    // Aims one grid row above today's, so that the previous days stay in view: if today is at
    // index 12, the target is index 7.
    listItem.scrollTo(rows.findIndex(({ refId }) => refId === month.todayRefId) - COLUMNS);
  }
}
