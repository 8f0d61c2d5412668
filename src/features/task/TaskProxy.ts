import { dataHooks } from '#data/hooks';
import { ItemUtils } from '#data/item/ItemUtils';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { SocketMgr } from '#framework/net/SocketMgr';
import { CmdCode } from '#protocol/codes';
import { type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';

/** The player's tasks of every kind, as the server counts them. */
export class TaskProxy extends BaseProxy {
  static override readonly NAME: string = 'TaskProxy';

  static get re(): TaskProxy {
    return proxyOf(this);
  }

  private readonly taskInfo = new Map<CmdTaskType, CmdTaskInfoVO[]>();

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.TaskInfoVobc, this, (change) => {
      for (const record of change.taskInfo) this.keep(record);
      AppFacade.it.eventAll(CmdCode.TaskInfoVobc, change);
    });
  }

  override clear(): void {
    this.taskInfo.clear();
  }

  getTaskInfoList(type: CmdTaskType): CmdTaskInfoVO[] {
    let list = this.taskInfo.get(type);
    if (!list) this.taskInfo.set(type, (list = []));
    return list;
  }

  requestIdentityTaskInfo(): Promise<void> {
    return this.requestTaskInfoByType([CmdTaskType.identityTask]);
  }

  /** The answer holds all tasks of these types. */
  async requestTaskInfoByType(types: CmdTaskType[]): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.TaskInfoList, { type: types });
    for (const type of types) this.taskInfo.delete(type);
    for (const record of answer.taskInfo) this.keep(record);
    AppFacade.it.eventAll(CmdCode.TaskInfoList, answer);
  }

  async requestTaskReward(type: CmdTaskType, taskRefId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.TaskReward, { type, taskRefId });
    for (const id of answer.taskRefId) {
      const record = this.getTaskInfoList(answer.type).find((task) => task.taskRefId === id);
      if (record) record.state = TaskState.Finished;
    }
    dataHooks.showReward(ItemUtils.server2itemList(answer.reward));
    AppFacade.it.eventAll(CmdCode.TaskReward, answer);
  }

  private keep(record: CmdTaskInfoVO): void {
    const list = this.getTaskInfoList(record.type);
    const index = list.findIndex(({ taskRefId }) => taskRefId === record.taskRefId);
    if (index < 0) list.push(record);
    else list[index] = record;
  }
}
