/*
 * Shows seven day cells and the rewards of the selected day. Opening the view requests the sign-in
 * info, and the answers to that request and to a claim both run `updateUI`, which refills the
 * cells and picks a day. A tap on a cell goes straight to `select`, which changes the highlight
 * and the details but not the cells' data.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SevenDaySignViewUI } from '#ui/sevenDaySign/SevenDaySignView';
import { SevenDaySignProxy } from '../SevenDaySignProxy';
import { SevenSignRefMgr } from '../SevenSignRefMgr';
import type { SevenDaySignItem } from './item/SevenDaySignItem';

/** Gifts of the first seven login days, and the content of the selected one. */
export class SevenDaySignView extends view(SevenDaySignViewUI, eOpenRefId.sevenDaySign) {
  /**
   * Day number, not a cell index. It is 0 until a day is selected, and the claim button does
   * nothing then.
   */
  private selected = 0;

  protected override listens(): EventHandlers {
    return onAny([CmdCode.SevenDaySignInfo, CmdCode.SevenDaySign], this.updateUI);
  }

  private get cells(): readonly SevenDaySignItem[] {
    const { day1, day2, day3, day4, day5, day6, day7 } = this.ui;
    return [day1, day2, day3, day4, day5, day6, day7];
  }

  protected override onInitUI(): void {
    const { btnGet } = this.ui;
    for (const [index, cell] of this.cells.entries()) cell.clickHandler = () => this.select(index + 1);
    btnGet.clickHandler = () => {
      if (this.selected > 0) void submit(btnGet, () => SevenDaySignProxy.re.sendCmdSevenDaySignReqMsg(this.selected));
    };
    void SevenDaySignProxy.re.sendCmdSevenDaySignInfoReqMsg();
  }

  /** Selects today's gift. After the seventh day, selects the first unclaimed gift. */
  protected override updateUI(): void {
    const { re } = SevenDaySignProxy;
    const rows = SevenSignRefMgr.it.sevenSignRefDict();
    // Fill the cells before calling `select`: `setData` switches the highlight of its cell off.
    for (const [index, cell] of this.cells.entries()) if (rows[index]) cell.setData(rows[index]);
    if (re.isActivite) {
      const isLate = re.cumulativeLoginDays > this.cells.length;
      // A gift must be left here: past day seven, `isActivite` is true only while fewer than seven
      // gifts are claimed. With 8 login days and gifts 1 and 2 claimed, this selects day 3.
      this.select(isLate ? rows.find(({ refId }) => re.canReceive(refId))!.refId : re.cumulativeLoginDays);
    } else this.showWay(false, true);
  }

  private select(day: number): void {
    const { lbTip, lbWait, boxTip, listReward } = this.ui;
    const { re } = SevenDaySignProxy;
    const row = SevenSignRefMgr.it.getSevenSignRefById(day);
    this.selected = day;
    for (const [index, cell] of this.cells.entries()) cell.select = index + 1 === day;
    // Day 0 has no row. The texts, buttons and rewards then stay as they were.
    if (!row) return;
    lbTip.text = StringUtil.format(Language.p660, day);
    lbWait.text = StringUtil.format(Language.comeOnDay, day);
    boxTip.visible = day > re.cumulativeLoginDays;
    this.showWay(re.canReceive(day), re.isReceiveAppointDay(day));
    listReward.array = ItemUtils.design2itemList(row.reward);
  }

  /**
   * The flags aren't opposites: for a day still to come, both are false and neither the button nor
   * the mark shows.
   */
  private showWay(canReceive: boolean, isTaken: boolean): void {
    this.ui.btnGet.visible = canReceive;
    this.ui.imgGet.visible = isTaken;
  }
}
