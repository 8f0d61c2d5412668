import { BaseProxy } from '#framework/facade/BaseProxy';
import { type CmdTaskInfoVO, CmdTaskType } from '#protocol/net';
import { TaskProxy } from './TaskProxy';

const { dynamicTalentType } = CmdTaskType;

/** Reads and claims tasks of activities about recruiting and training partners. `TaskProxy` stores these tasks. */
export class DynamicTaskProxy extends BaseProxy {
  static override readonly NAME: string = 'DynamicTaskProxy';
  declare static readonly re: DynamicTaskProxy;

  getTaskInfoList = (activityId: string, type: CmdTaskType): CmdTaskInfoVO[] =>
    TaskProxy.re.getActivityTaskInfoList(activityId, type);

  isTakePhaseReward = (activityId: string, type: CmdTaskType, activeRewardRefId: number): boolean =>
    TaskProxy.re.isTakeActivityPhaseReward(activityId, type, activeRewardRefId);

  requestDyTalentTaskInfo = (activityId: string) =>
    TaskProxy.re.sendDynamicTaskInfoList([dynamicTalentType], activityId);

  requestDyTalentTaskReward = (activityId: string, taskRefId: number) =>
    this.requestTaskReward(activityId, dynamicTalentType, taskRefId);

  requestTaskReward = (activityId: string, type: CmdTaskType, taskRefId: number) =>
    TaskProxy.re.sendDynamicTaskReward(activityId, type, taskRefId);

  requestTaskActiveReward = (activityId: string, type: CmdTaskType, activeRewardRefId: number) =>
    TaskProxy.re.sendDynamicTaskActiveReward(activityId, type, activeRewardRefId);
}
