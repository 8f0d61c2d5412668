import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import type { CmdTaskInfoVO, CmdTaskType } from '#protocol/net';
import { TaskList } from './TaskList';

interface Tasks {
  readonly own: TaskList;
  readonly activities: Map<string, TaskList>;
  /** Current money target (a total income to reach). `id` is 0 when all rewards are claimed. */
  moneyTarget: { readonly id: number; readonly progress: number };
}

/** Base class of `TaskProxy`. Stores the tasks of limited-time activities and sends requests about them. */
export abstract class DynamicTasks extends StateProxy<Tasks> {
  protected fresh(): Tasks {
    return { own: new TaskList(), activities: new Map(), moneyTarget: { id: 0, progress: 0 } };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.DynamicTaskInfoVobc, this, ({ activityId, taskInfo }) =>
      this.activity(activityId).merge(taskInfo),
    );
    AppFacade.it.listen(this, {
      [DynamicActivityNames.ACTIVITY_REMOVE]: ({ activityId }) => this.state.activities.delete(activityId),
    });
  }

  private activity(id: string): TaskList {
    const list = this.state.activities.get(id) ?? new TaskList();
    this.state.activities.set(id, list);
    return list;
  }

  getActivityTaskInfoList(activityId: string, type: CmdTaskType): CmdTaskInfoVO[] {
    return this.activity(activityId).of(type);
  }

  isTakeActivityPhaseReward(activityId: string, type: CmdTaskType, activeRewardRefId: number): boolean {
    return this.activity(activityId).isBoxTaken(type, activeRewardRefId);
  }

  sendDynamicTaskInfoList = (type: CmdTaskType[], activityId: string) =>
    request(CmdCode.DynamicTaskInfoList, { type, activityId }, ({ taskInfo, activeRewardInfo }) => {
      const activity = this.activity(activityId);
      activity.replace(type, taskInfo);
      for (const info of activeRewardInfo) activity.takeBoxes(info);
    });

  /** Claims the reward of one task. Without `taskRefId`, claims the rewards of all completed tasks of this type. */
  sendDynamicTaskReward = (activityId: string, type: CmdTaskType, taskRefId?: number) =>
    request(CmdCode.DynamicTaskReward, { activityId, type, ...(taskRefId !== undefined && { taskRefId }) }, (answer) =>
      this.activity(activityId).finish(answer.type, answer.taskRefId),
    );

  sendDynamicTaskActiveReward = (activityId: string, type: CmdTaskType, activeRewardRefId: number) =>
    request(CmdCode.DynamicTaskActiveReward, { activityId, type, activeRewardRefId }, ({ activeRewardInfo }) =>
      this.activity(activityId).takeBoxes(activeRewardInfo),
    );

  sendDynamicTaskOnceReward = (activityId: string, type: CmdTaskType) =>
    request(CmdCode.DynamicTaskOnceReward, { activityId, type }, (answer) => {
      this.activity(activityId).finish(answer.type, answer.taskRefId);
      this.activity(activityId).takeBoxes(answer.activeRewardInfo);
    });
}
