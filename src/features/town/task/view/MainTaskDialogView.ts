import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { tweenFrom } from '#engine/Tween';
import { CGuideUid } from '#framework/enums/guide';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { view } from '#framework/view/view';
import { GlobalRes } from '#kit/assets/GlobalRes';
import { showCentred } from '#kit/list/fitList';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import { MainTaskDialogUI } from '#ui/task/MainTaskDialog';
import { claimTask } from '../claimTask';
import { TaskProxy } from '../TaskProxy';
import { taskProgressText } from '../taskProgressText';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.MainTaskEvent]: readonly [task: number, way: number];
    /** Sent when the player taps the button in the main task dialog, with the id of the task. */
    [NotifyName.MAIN_TASK_CLICK]: number;
  }
}

const { Accepted, Achieved, Finished } = TaskState;
const PER_ROW = 4;

/** Dialog with the current main task, its reward, and a button that claims it or opens the related view. */
export class MainTaskDialogView extends view(MainTaskDialogUI) {
  static override readonly NAME: string = 'MainTaskDialogView';
  private task: ReturnType<TaskProxy['getMainTask']> = null;
  private lastState: TaskState | null = null;

  protected override listens(): EventHandlers {
    return { [CmdCode.TaskInfoVobc]: this.updateUI };
  }

  protected override onInitUI(): void {
    this.ui.btnGO.clickHandler = (tap: PointerEvent) => this.onButton(tap);
    this.playOpening();
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid29, this.ui.btnGO);
    this.setGuideUI(CGuideUid.uid36, this.ui.btnClose);
  }

  private playOpening(): void {
    const { boxEffect, boxEffectFront, btnClose, boxDesc, box, btnGO } = this.ui;
    const light = boxEffect.addChild(new Skeleton()).load(GlobalRes.it.path('taskAni1'), null, false);
    light.once('stopped', light, () => light.play('xunhuan', true));
    light.play('chuxian');
    boxEffectFront.addChild(new Skeleton()).load(GlobalRes.it.path('taskAni2')).blend = 'lighter';
    tweenFrom(boxEffectFront, { alpha: 0 }, 500);
    for (const [index, node] of [btnClose, boxDesc, box, btnGO].entries()) {
      tweenFrom(node, { alpha: 0 }, 50, { delay: 100 + 50 * index });
    }
  }

  /** Shows the current main task. If none is left, keeps showing the last task until the dialog closes. */
  protected override updateUI(): void {
    this.task = TaskProxy.re.getMainTask() ?? this.task;
    if (!this.task) {
      this.autoClose(0);
      return;
    }
    const { info, row } = this.task;
    const { ui } = this;
    const reward = ItemUtils.design2itemList(row.reward);
    ui.lbDesc.text = row.desc.replace('.', '\n');
    ui.lbTarget.text = taskProgressText(info, row);
    ui.lbTarget.color = info.state === Accepted ? '#ff625e' : '#3cb560';
    showCentred(ui.listReward, reward, PER_ROW);
    this.showButton(info.state);
  }

  private showButton(state: TaskState): void {
    const { btnGO } = this.ui;
    const isReady = state === Achieved;
    btnGO.visible = state !== Finished;
    btnGO.label = isReady ? Language.p343 : Language.p342;
    btnGO.skin = `ui/kit/${isReady ? 'buttonGold' : 'buttonGreen'}.png`;
    // Suppress progress tips while the player claims several completed tasks in a row.
    Global.isContinuationTask = isReady && this.lastState === Achieved;
    this.lastState = state;
  }

  private onButton(tap: PointerEvent): void {
    const { info, row } = this.task!;
    if (info.state === Achieved) void this.claim(row.id);
    else if (info.state !== Finished && row.targetLocation) {
      const way = Number(row.targetLocation);
      EventCenter.eventAll(NotifyName.MainTaskEvent, [row.id, way]);
      if (GetWayMgr.it.pushMediatorOfId(way, this.mediatorName, tap)) this.destroy();
    }
    EventCenter.event(NotifyName.MAIN_TASK_CLICK, row.id);
  }

  private async claim(taskRefId: number): Promise<void> {
    const { btnGO, listReward } = this.ui;
    const answered = submit(btnGO, () =>
      claimTask(() => TaskProxy.re.requestTaskReward(CmdTaskType.mainType, taskRefId), listReward),
    );
    this.updateUI();
    await answered;
    if (!btnGO.destroyed && !TaskProxy.re.getMainTask()) this.destroy();
  }

  protected override onClose(): void {
    Global.isContinuationTask = false;
  }
}
