import { clock } from '#engine/Clock';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { type CmdTaskInfoVOBC, CmdTaskType } from '#protocol/net';
import { TaskProxy } from './TaskProxy';
import { taskProgressText } from './taskProgressText';

/** Battle and outfit contest views, which tips must not cover. The tips appear with the reward popup afterwards. */
const WAIT_VIEWS = ['FightLoadingView', 'FightView', 'DressMainView'];
const STEP_MS = 100;

/** Shows progress in the current main task as tips at the top of the screen. */
export class MainTaskTipMgr {
  static get it(): MainTaskTipMgr {
    return singleton(this);
  }

  private tips: { readonly task: number; readonly text: string }[] = [];
  private lastTip = '';

  init(): void {
    this.tips = [];
    this.lastTip = '';
    AppFacade.it.news.release(this);
    AppFacade.it.listen(this, {
      [CmdCode.TaskInfoVobc]: this.addTips,
      [NotifyName.MAIN_TASK_SHOW_TIPS]: this.showTips,
    });
  }

  private addTips({ taskInfo }: CmdTaskInfoVOBC): void {
    const task = TaskProxy.re.getMainTask();
    if (!task?.info.progress || Global.isContinuationTask) return;
    const { info, row } = task;
    const isMoved = taskInfo.some(
      ({ type, taskRefId }) => type === CmdTaskType.mainType && taskRefId === info.taskRefId,
    );
    if (!isMoved) return;
    const tip = `${row.desc}(${taskProgressText(info, row)})`;
    // Skip repeated tips: at each new level, the server sends all tasks again, even those without new progress.
    if (tip === this.lastTip) return;
    this.lastTip = tip;
    this.tips.push({ task: info.taskRefId, text: tip });
    if (!WAIT_VIEWS.some((name) => ViewMgr.it.getMediator(name))) this.showTips();
  }

  private showTips(): void {
    const now = TaskProxy.re.getMainTask()?.info.taskRefId;
    // Show only tips about the current task: the player may have claimed an earlier one while its tip was queued.
    const tips = this.tips.splice(0).filter(({ task }) => task === now);
    for (const [index, { text }] of tips.entries()) {
      clock.once(1 + index * STEP_MS, this, UIHelper.showTopTips, [text], false);
    }
  }
}
