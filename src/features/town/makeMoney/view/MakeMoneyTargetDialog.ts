/*
 * Shows the details of the selected money target and lets the player claim its reward. Opening the
 * dialog only sends a request; the rows appear when the answer comes in. `TaskProxy` holds the
 * current target and the progress, which the dialog reads again after each server message it
 * listens to. Selecting a row leads to `showTarget`, which fills in the details.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { type DollarRewardRef, DollarRewardRefMgr } from '#features/business/building/BuildingRefs';
import { TaskProxy } from '#features/town/task/TaskProxy';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { MakeMoneyTargetDialogUI } from '#ui/makeMoney/MakeMoneyTargetDialog';
import { canClaimMoneyTarget, isMoneyTargetClaimed, moneyProgressText } from '../targets';

/** Lists the money targets: total incomes to reach, each with a reward. */
export class MakeMoneyTargetDialog extends view(MakeMoneyTargetDialogUI) {
  protected override listens(): EventHandlers {
    return {
      // After a reconnect, the client requests the targets again. Keep the selected one in that case.
      [CmdCode.DollarRewardInfo]: () => (this.target ? this.redraw() : this.showCurrent()),
      [CmdCode.DollarRewardTake]: this.showNext,
      [CmdCode.DollarRewardInfoBc]: this.redraw,
    };
  }

  protected override onInitUI(): void {
    const { listTab, btnGet } = this.ui;
    listTab.selectEnable = true;
    listTab.selectHandler = () => this.showTarget();
    btnGet.clickHandler = () => this.act();
    void TaskProxy.re.sendDollarRewardInfo();
  }

  private redraw(): void {
    this.ui.listTab.refresh();
    this.showTarget();
  }

  private showCurrent(): void {
    const { listTab } = this.ui;
    const targets = DollarRewardRefMgr.it.getAllRefs();
    const current = targets.findIndex(({ refId }) => refId === TaskProxy.re.getMakeMoneyTask());
    // The rows have to be there before one of them can be selected.
    listTab.array = targets;
    // If all rewards are claimed, select the last target.
    listTab.selectedIndex = current < 0 ? targets.length - 1 : current;
    listTab.scrollTo(listTab.selectedIndex);
  }

  /**
   * Moves on after a claim. At the last target the index stays the same, so `showTarget` is called
   * directly to mark the button as taken.
   */
  private showNext(): void {
    const { listTab } = this.ui;
    listTab.refresh();
    listTab.selectedIndex = Math.min(listTab.selectedIndex + 1, listTab.length - 1);
    listTab.scrollTo(listTab.selectedIndex);
    this.showTarget();
  }

  /**
   * Null until the first answer has filled the list, which is how `listens` tells it from later
   * ones.
   */
  private get target(): DollarRewardRef | null {
    return this.ui.listTab.selectedItem;
  }

  private showTarget(): void {
    const { ui, target } = this;
    if (!target) return;
    const progress = TaskProxy.re.getMakeMoneyProgress();
    const isReached = progress >= target.need;
    const taken = isMoneyTargetClaimed(target);
    ui.lbDesc.text = target.desc;
    ui.lbIncome.text = target.rewardDesc;
    // Progress can exceed the target: 600,000 of 500,000 would give 1.2.
    ui.pbIncome.value = Math.min(1, progress / target.need);
    ui.lbProgress.text = moneyProgressText(target);
    ui.listReward.array = ItemUtils.design2itemList(target.reward);
    // A reached target is labelled as claimable even if an earlier one is still unclaimed; `act`
    // then shows a tip, and the badge stays off.
    ui.btnGet.label = !isReached ? Language.p792 : taken ? Language.p201 : Language.p793;
    ui.btnGet.disabled = taken;
    RPMgr.setIcon(canClaimMoneyTarget(target), ui.btnGet);
  }

  private act(): void {
    const { target } = this;
    const { btnGet } = this.ui;
    if (!target) return;
    if (TaskProxy.re.getMakeMoneyProgress() < target.need) pushView(btnGet, 'MakeMoneyView');
    else if (canClaimMoneyTarget(target)) void submit(btnGet, () => TaskProxy.re.sendDollarRewardTake());
    else gameHooks.showTips(Language.w89);
  }
}
