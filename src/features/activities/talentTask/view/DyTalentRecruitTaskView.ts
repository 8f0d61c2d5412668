import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { TaskBoardPage } from '#features/partners/talentRecruit/view/TaskBoardPage';
import { DynamicTaskProxy } from '#features/town/task/DynamicTaskProxy';
import { createPointGoal } from '#features/town/task/view/taskRewardBox';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdTaskType } from '#protocol/net';
import { DyTalentRecruitTaskViewUI } from '#ui/talentTask/DyTalentRecruitTaskView';
import { DyTalentTaskActivityProxy } from '../DyTalentTaskActivityProxy';

const { dynamicTalentType } = CmdTaskType;

/** Tasks about recruiting and training partners, and reward boxes that open for points from these tasks. */
export class DyTalentRecruitTaskView extends activityPage(
  DyTalentRecruitTaskViewUI,
  CmdEnumActivityType.TalentTaskActivity,
  eOpenRefId.talentRecruitTask,
) {
  private page: TaskBoardPage | null = null;
  private activityId = '';

  protected override getActivityId(): string {
    return this.activityId;
  }

  protected override listens(): EventHandlers {
    const { ItemBc, DynamicTaskInfoList, DynamicTaskInfoVobc, DynamicTaskActiveReward } = CmdCode;
    return {
      ...onAny([DynamicTaskInfoList, DynamicTaskInfoVobc], () => this.page?.refresh()),
      ...onAny([ItemBc, DynamicTaskActiveReward], () => this.page?.showPoints()),
      [NotifyName.TALENT_RECRUIT_TASK_REWARD]: (points) => this.page?.goOn(points),
    };
  }

  protected override onInitUI(): void {
    const first = DyTalentTaskActivityProxy.re.findFirstOpenActivity();
    const activityId = first?.activityId ?? '';
    if (!bindActivity(this, activityId) || !first) return;
    this.activityId = activityId;
    // Get the record again for each use, since operators may change the activity's tables while the view is open.
    const record = () => DyTalentTaskActivityProxy.re.getDyTalentTaskActivityVO(activityId);
    this.page = new TaskBoardPage(this.ui, {
      groups: first.getTaskGroupNameList(),
      tasks: () =>
        (record()?.tasks ?? []).map((task) => ({
          ...task,
          claim: () => DynamicTaskProxy.re.requestDyTalentTaskReward(activityId, task.row.id),
        })),
      boxes: () =>
        (record()?.boxes ?? []).map((box) =>
          createPointGoal(box, first.isTakePhaseReward(box.activeRewardRefId), () =>
            DynamicTaskProxy.re.requestTaskActiveReward(activityId, dynamicTalentType, box.activeRewardRefId),
          ),
        ),
    });
    void DynamicTaskProxy.re.requestDyTalentTaskInfo(activityId);
  }

  protected override updateUI(): void {
    this.page?.refresh();
  }
}
