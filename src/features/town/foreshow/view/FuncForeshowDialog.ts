/*
 * Shows a list of announced features with the details of the selected one, and claims its reward.
 * `chooseRow` sets the selection on opening and after a claim is answered; `showRow` then redraws
 * the details, with `showLocks` for the conditions and `showReward` for the reward. The selected
 * list index is the only record of the current feature, and `row` looks it up. Unlock and claim
 * states are read afresh from OpenMgr and FuncForeshowProxy at each redraw.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { type FunctionForeshowRef, FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import type { PointerEvent } from '#engine/Stage';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { ShakeUtils } from '#kit/effect/ShakeUtils';
import { flyItemToCounter } from '#kit/reward/flyToCounters';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TaskState } from '#protocol/net';
import { FuncForeshowUI } from '#ui/foreshow/FuncForeshow';
import { FuncForeshowProxy } from '../FuncForeshowProxy';
import { splitLockText } from '../splitLockText';

type Cell = ReturnType<FuncForeshowUI['list']['getCell']>;

const LOOKS = {
  on: { skin: 'ui/common/wx_btn_sel_01.png', color: '#ffffff', strokeColor: '#eb745e' },
  off: { skin: 'ui/common/wx_btn_nor_01.png', color: '#a96946', strokeColor: '#fff6d8' },
};
/** Label widths in pixels: `short` for names of four characters, which wrap into two lines, `long` for others. */
const NAME_WIDTH = { short: 64, long: 96 };
const REWARD_Y = { withDays: 912, alone: 924 };
/** Number of game features that stay visible to the left of the selected feature in the list. */
const BEFORE_CHOSEN = 2;

/** Dialog that announces the next game features to unlock, with the conditions and rewards for unlocking them. */
export class FuncForeshowDialog extends view(FuncForeshowUI, eOpenRefId.foreshow) {
  static override readonly NAME: string = 'FuncForeshowDialog';

  protected override listens(): EventHandlers {
    // An answered claim moves the selection on to the next claimable feature, while level-ups and
    // unlocks redraw the details but leave the player's selection alone.
    return {
      [CmdCode.FuncForeShowReward]: this.chooseRow,
      ...onAny([CmdCode.LevelUpBc, NotifyName.FUC_OPEN_NEW], this.showRow),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { list, img, btnTake, imgReward } = ui;
    list.renderHandler = (cell: NonNullable<Cell>, index: number) => this.showCell(cell, index);
    list.selectHandler = () => this.showRow();
    // Filled only here, so a feature whose reward is claimed while the dialog is open keeps its
    // row and can show as taken.
    list.array = FunctionOpenRefMgr.it.getForeshowRefs().filter(({ refId }) => FuncForeshowProxy.re.isPending(refId));
    for (const button of [btnTake, imgReward]) button.on('click', this, () => this.claim());
    // A tap outside the list, the picture and the two claim controls closes the dialog. `contains`
    // also covers their children, such as the cells of the list.
    ui.on('click', this, ({ target }: PointerEvent) => {
      if (![list, img, btnTake, imgReward].some((kept) => kept === target || kept.contains(target))) this.destroy();
    });
    this.chooseRow();
  }

  /**
   * Undefined if no row is selected, for example when no announced feature is pending.
   */
  private get row(): FunctionForeshowRef | undefined {
    return this.ui.list.array[this.ui.list.selectedIndex];
  }

  /** Selects the first game feature with a claimable reward. If there is none, selects the first in the list. */
  private chooseRow(): void {
    const { list } = this.ui;
    const ready = list.array.findIndex(({ refId }) => FuncForeshowProxy.re.isClaimable(refId));
    // `findIndex` returns -1 if nothing is claimable, which becomes row 0.
    list.selectedIndex = Math.max(0, ready);
    list.refresh();
    // Selecting row 5 scrolls the list to row 3; rows 0 to 2 scroll it to the start.
    list.scrollTo(Math.max(0, list.selectedIndex - BEFORE_CHOSEN));
    // Needed even if the index stays the same: after a claim in row 0 with nothing else to claim,
    // the claim button must still disappear.
    this.showRow();
  }

  private showCell(cell: NonNullable<Cell>, index: number): void {
    const { refId } = this.ui.list.array[index]!;
    const name = FunctionOpenRefMgr.it.getFunctionOpenRefById(refId)?.name ?? '';
    const { skin, color, strokeColor } = index === this.ui.list.selectedIndex ? LOOKS.on : LOOKS.off;
    cell.skin = skin;
    Object.assign(cell.lbl, { text: name, color, strokeColor });
    cell.lbl.width = name.length === 4 ? NAME_WIDTH.short : NAME_WIDTH.long;
    RPMgr.setIcon(FuncForeshowProxy.re.isClaimable(refId), cell);
  }

  private showRow(): void {
    const { ui, row } = this;
    if (!row) return;
    // `showCell` picks the look by the selected index, so the old and the new cell must both be
    // drawn again.
    ui.list.refresh();
    for (const label of [ui.lbl1, ui.lbl2, ui.lblDesc, ui.lblLock, ui.lblCur, ui.lblLock1, ui.lblCur1]) {
      label.strokeColor = row.color;
    }
    ui.img.skin = PathUtil.getForeshow(row.pic);
    ui.lblDesc.text = row.desc;
    this.showLocks(row);
    this.showReward(row);
  }

  private showLocks({ refId }: FunctionForeshowRef): void {
    const { ui } = this;
    const fn = FunctionOpenRefMgr.it.getFunctionOpenRefById(refId)!;
    const { condition, days } = splitLockText(fn);
    // A feature without an `openCondition` counts as having met it.
    const isMet = !fn.openCondition || OpenMgr.checkClientIsOpen(fn.openCondition);
    const day = TimerUtils.distanceOpenServiceDay();
    ui.lblLock.text = condition;
    ui.lblCur.text = isMet ? Language.w228 : OpenMgr.curStateByCondition(fn.openCondition);
    ui.boxDays.visible = days !== '';
    ui.lblLock1.text = days;
    // With 7 required days, day 3 reads "开服第3天", and from day 7 on the label reads "已达成".
    ui.lblCur1.text = !days ? '' : day >= fn.openCondition1 ? Language.w228 : StringUtil.format(Language.w172, day);
    ui.lbl2.y = days ? REWARD_Y.withDays : REWARD_Y.alone;
    ui.box.y = ui.lbl2.y;
  }

  /**
   * Only the first item of a reward is shown and flies to its counter.
   */
  private rewardOf(row: FunctionForeshowRef): ItemVO | undefined {
    return ItemUtils.design2itemList(row.reward)[0];
  }

  private showReward(row: FunctionForeshowRef): void {
    const { imgReward, lblNum, imgTake, btnTake } = this.ui;
    const reward = this.rewardOf(row);
    const isReady = FuncForeshowProxy.re.isClaimable(row.refId);
    imgReward.skin = reward?.getItemIcon() ?? '';
    lblNum.text = reward?.getBriefCount() ?? '';
    imgTake.visible = FuncForeshowProxy.re.getInfo(row.refId)?.state === TaskState.Finished;
    btnTake.visible = isReady;
    RPMgr.setIcon(isReady, imgReward);
    // The same image serves all rows, so a shake started for a claimable row has to be stopped for
    // the others.
    if (isReady) ShakeUtils.shake(imgReward, -3, 5);
    else ShakeUtils.stopShake(imgReward);
  }

  /**
   * Handles taps on the button and on the reward picture. The lock is checked first, because
   * `isClaimable` is false for locked features too, and these need the reason for the lock as
   * their tip, not the one about a claimed reward.
   */
  private async claim(): Promise<void> {
    const { row } = this;
    if (!row) return;
    const { refId } = row;
    const closed = OpenMgr.checkOpen(refId);
    if (closed) gameHooks.showTips(closed);
    else if (!FuncForeshowProxy.re.isClaimable(refId)) gameHooks.showTips(Language.w177);
    else {
      const { imgReward } = this.ui;
      // Taken from the row before waiting, because the answer makes `chooseRow` select another
      // feature.
      const reward = this.rewardOf(row);
      const answer = await submit(imgReward, () => FuncForeshowProxy.re.sendFuncForeShowReward(refId));
      // The dialog may have been closed while the request was running.
      if (answer && reward && !imgReward.destroyed) flyItemToCounter(imgReward, reward);
    }
  }
}
