import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { taskRewardBox } from '#features/town/task/view/taskRewardBox';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { DyTalentRecruitTaskViewUI } from '#ui/talentTask/DyTalentRecruitTaskView';
import { TalentTaskRefMgr } from '../RecruitRefs';
import { type RecruitTask, TaskBoardPage } from './TaskBoardPage';

const { talentType } = CmdTaskType;

/** Shows the recruiting tasks of a new player's first week, and reward boxes for collecting task points. */
export class TalentRecruitTaskView extends view(DyTalentRecruitTaskViewUI, eOpenRefId.talentRecruitTask) {
  static override readonly NAME: string = 'TalentRecruitTaskView';
  private page!: TaskBoardPage;

  protected override listens(): EventHandlers {
    const { ItemBc, TaskInfoList, TaskInfoVobc, TaskActiveReward } = CmdCode;
    return {
      ...onAny([TaskInfoList, TaskInfoVobc], () => this.page.refresh()),
      ...onAny([ItemBc, TaskActiveReward], () => this.page.showPoints()),
      [NotifyName.TALENT_RECRUIT_TASK_REWARD]: (points) => this.page.goOn(points),
    };
  }

  protected override onInitUI(): void {
    const { it } = TalentTaskRefMgr;
    this.page = new TaskBoardPage(this.ui, {
      groups: it.getTalentTaskAllGroup().map((group) => ({ group, groupName: it.getTalentTaskGroupName(group) })),
      tasks,
      boxes: () => TaskProxy.re.getPhaseRewardRefs(talentType).map((row) => taskRewardBox(talentType, row)),
    });
    const left = FuncOpenProxy.re.getFuncLackTime(eOpenRefId.talentRecruitTask);
    this.ui.timeLine.until(TimerUtils.serverTime + left, () => {
      this.destroy();
      gameHooks.showTips(Language.p510);
    });
    void TaskProxy.re.requestTalentTaskInfo();
  }

  protected override updateUI(): void {
    this.page.refresh();
  }
}

const tasks = (): RecruitTask[] =>
  TaskProxy.re
    .getTaskInfoList(talentType)
    .flatMap((info) => {
      const row = TalentTaskRefMgr.it.getTalentTaskRefById(info.taskRefId);
      return row ? { info, row, claim: () => TaskProxy.re.requestTaskReward(talentType, row.id) } : [];
    })
    .sort((a, b) => a.row.sort - b.row.sort);
