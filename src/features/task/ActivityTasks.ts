import { ItemUtils } from '#data/item/ItemUtils';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { SocketMgr } from '#framework/net/SocketMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import type { CmdItemVO, CmdTaskInfoVO, CmdTaskType } from '#protocol/net';
import { TaskList } from './TaskList';

const show = (reward: readonly CmdItemVO[]): void => UIHelper.showRewardView(ItemUtils.server2itemList(reward));
const tell = (code: CmdCode, body?: unknown): void => AppFacade.it.sendNotification(code, body);

/** The tasks that belong to activities, each with lists of its own. */
export abstract class ActivityTasks extends BaseProxy {
  private readonly activities = new Map<string, TaskList>();

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.DynamicTaskInfoVobc, this, ({ activityId, taskInfo }) => {
      this.activity(activityId).merge(taskInfo);
      tell(CmdCode.DynamicTaskInfoVobc);
    });
  }

  override clear(): void {
    this.activities.clear();
  }

  private activity(id: string): TaskList {
    let list = this.activities.get(id);
    if (!list) this.activities.set(id, (list = new TaskList()));
    return list;
  }

  getActivityTaskInfoList(activityId: string, type: CmdTaskType): CmdTaskInfoVO[] {
    return this.activity(activityId).of(type);
  }

  isTakeActivityPhaseReward(activityId: string, type: CmdTaskType, activeRewardRefId: number): boolean {
    return this.activity(activityId).isBoxTaken(type, activeRewardRefId);
  }

  async sendDynamicTaskInfoList(type: CmdTaskType[], activityId: string): Promise<void> {
    const { taskInfo, activeRewardInfo } = await SocketMgr.it.send(CmdCode.DynamicTaskInfoList, { type, activityId });
    const activity = this.activity(activityId);
    activity.merge(taskInfo);
    for (const info of activeRewardInfo) activity.takeBoxes(info);
    tell(CmdCode.DynamicTaskInfoList);
  }

  async sendDynamicTaskReward(activityId: string, type: CmdTaskType, taskRefId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.DynamicTaskReward, { activityId, type, taskRefId });
    this.activity(activityId).finish(answer.type, answer.taskRefId);
    show(answer.reward);
    tell(CmdCode.DynamicTaskReward, answer);
  }

  async sendDynamicTaskActiveReward(activityId: string, type: CmdTaskType, activeRewardRefId: number): Promise<void> {
    const request = { activityId, type, activeRewardRefId };
    const { activeRewardInfo, reward } = await SocketMgr.it.send(CmdCode.DynamicTaskActiveReward, request);
    this.activity(activityId).takeBoxes(activeRewardInfo);
    show(reward);
    tell(CmdCode.DynamicTaskActiveReward);
  }

  async sendDynamicTaskOnceReward(activityId: string, type: CmdTaskType): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.DynamicTaskOnceReward, { activityId, type });
    this.activity(activityId).finish(answer.type, answer.taskRefId);
    this.activity(activityId).takeBoxes(answer.activeRewardInfo);
    show(answer.reward);
    tell(CmdCode.DynamicTaskOnceReward);
  }
}
