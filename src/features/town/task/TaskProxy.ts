import { ItemUtils } from '#data/item/ItemUtils';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { handleBroadcast, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import { type CmdDollarRewardInfoRspMsg, type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { DynamicTasks } from './DynamicTasks';
import {
  AchievementTaskRefMgr,
  type ActiveRewardRef,
  ActiveRewardRefMgr,
  DailyTaskRefMgr,
  type MainTaskRef,
  MainTaskRefMgr,
} from './TaskRefs';
import { offerMainTaskReward } from './ways';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent after the login, with the player's main tasks. */
    [NotifyName.GUIDE_TASK_INIT]: readonly CmdTaskInfoVO[];
  }
}

const { dailyType, achievementType, mainType, identityTask, talentType, interactTarget, clothesTarget } = CmdTaskType;
const { DAILY_POINT, ACHIEVEMENT_POINT } = eCURRENCY_INITIAL_TYPE;

const LOGIN_TYPES = [dailyType, achievementType, mainType, identityTask, interactTarget, clothesTarget];

/** Stores the player's tasks and sends requests about them. */
export class TaskProxy extends DynamicTasks {
  static override readonly NAME: string = 'TaskProxy';
  declare static readonly re: TaskProxy;

  override onRegister(): void {
    super.onRegister();
    handleBroadcast(CmdCode.TaskInfoVobc, this, ({ taskInfo }) => this.state.own.merge(taskInfo));
    handleBroadcast(CmdCode.DollarRewardInfoBc, this, this.saveMoneyTarget);
  }

  /** Called at midnight. Daily tasks start again, and the main task can change, such as when a theatre season ends. */
  override async dealOClock(): Promise<void> {
    await this.requestTaskInfoByType([dailyType, achievementType, mainType]);
  }

  getTaskInfoList(type: CmdTaskType): CmdTaskInfoVO[] {
    return this.state.own.of(type);
  }

  getTaskInfo(type: CmdTaskType, taskRefId: number): CmdTaskInfoVO | undefined {
    return this.state.own.of(type).find((task) => task.taskRefId === taskRefId);
  }

  getFirstMainTask(): CmdTaskInfoVO | undefined {
    const place = ({ taskRefId }: CmdTaskInfoVO): number => MainTaskRefMgr.it.getMainTaskRefById(taskRefId)?.sort ?? 0;
    return [...this.state.own.of(mainType)].sort((a, b) => place(a) - place(b))[0];
  }

  /** Current main task with its table row, or null if all are claimed. */
  getMainTask(): { readonly info: CmdTaskInfoVO; readonly row: MainTaskRef } | null {
    const info = this.getFirstMainTask();
    const row = info && MainTaskRefMgr.it.getMainTaskRefById(info.taskRefId);
    return row ? { info, row } : null;
  }

  getDailyPoint(): number {
    return ItemUtils.getResItemNum(DAILY_POINT);
  }

  getAchievementPoint(): number {
    return ItemUtils.getResItemNum(ACHIEVEMENT_POINT);
  }

  /**
   * Reward boxes that open when the player has enough points from tasks of this type. Sorted by the required points.
   */
  getPhaseRewardRefs(type: CmdTaskType): ActiveRewardRef[] {
    return ActiveRewardRefMgr.it.getAllRefs().filter((row) => row.type === type);
  }

  isTakePhaseReward(type: CmdTaskType, activeRewardRefId: number): boolean {
    return this.state.own.isBoxTaken(type, activeRewardRefId);
  }

  /** Whether the player can claim a task or a reward box of this type. Supports only daily tasks and achievements. */
  hasReward(type: CmdTaskType): boolean {
    const table = type === dailyType ? DailyTaskRefMgr.it : AchievementTaskRefMgr.it;
    const isReady = (id: number): boolean => this.getTaskInfo(type, id)?.state === TaskState.Achieved;
    if (table.getAllRefs().some(({ id }) => isReady(id))) return true;
    const points = type === dailyType ? this.getDailyPoint() : this.getAchievementPoint();
    return this.getPhaseRewardRefs(type).some(
      (row) => !this.isTakePhaseReward(type, row.activeRewardRefId) && points >= requiredPoints(row),
    );
  }

  hasTaskReward(type: CmdTaskType): boolean {
    return this.state.own.of(type).some(({ state }) => state === TaskState.Achieved);
  }

  async requestLoginTaskInfo(): Promise<void> {
    const { taskInfo } = await this.requestTaskInfoByType(LOGIN_TYPES);
    EventCenter.event(NotifyName.GUIDE_TASK_INIT, [taskInfo.filter(({ type }) => type === mainType)]);
  }

  requestTaskInfo = () => this.requestTaskInfoByType([dailyType, achievementType]);
  requestIdentityTaskInfo = () => this.requestTaskInfoByType([identityTask]);
  requestTalentTaskInfo = () => this.requestTaskInfoByType([talentType]);

  /** Loads the tasks of the given types. They replace all stored tasks of these types. */
  requestTaskInfoByType = (types: CmdTaskType[]) =>
    request(CmdCode.TaskInfoList, { type: types }, ({ taskInfo, activeRewardInfo }) => {
      this.state.own.replace(types, taskInfo);
      for (const info of activeRewardInfo) this.state.own.takeBoxes(info);
    });

  requestTaskReward = (type: CmdTaskType, taskRefId: number) =>
    request(CmdCode.TaskReward, { type, taskRefId }, (answer) => this.state.own.finish(answer.type, answer.taskRefId));

  /** Claims all completed tasks of this type, and the reward boxes that open with the points from these tasks. */
  requestTaskOnceReward = (type: CmdTaskType) =>
    request(CmdCode.TaskOnceReward, { type }, (answer) => {
      this.state.own.finish(answer.type, answer.taskRefId);
      this.state.own.takeBoxes(answer.activeRewardInfo);
    });

  requestTaskActiveReward = (type: CmdTaskType, activeRewardRefId: number) =>
    request(CmdCode.TaskActiveReward, { type, activeRewardRefId }, ({ activeRewardInfo }) =>
      this.state.own.takeBoxes(activeRewardInfo),
    );

  /** Sends the player's answer to the offer to claim all completed main tasks at once. */
  requestTaskMainSweep = (sweep: boolean) => request(CmdCode.TaskMainSweep, { sweep });

  readonly autoOpenCanRewardMainTaskDialog = offerMainTaskReward;

  /** Id of the current money target, or 0 if all rewards are claimed. */
  getMakeMoneyTask(): number {
    return this.state.moneyTarget.id;
  }

  getMakeMoneyProgress(): number {
    return this.state.moneyTarget.progress;
  }

  sendDollarRewardInfo = () => request(CmdCode.DollarRewardInfo, null, (target) => this.saveMoneyTarget(target));
  sendDollarRewardTake = () => request(CmdCode.DollarRewardTake, null, (target) => this.saveMoneyTarget(target));

  private saveMoneyTarget({ refId, progress }: Pick<CmdDollarRewardInfoRspMsg, 'refId' | 'progress'>): void {
    this.state.moneyTarget = { id: refId, progress: longToNumber(progress) };
  }
}

/** Number of points that the player needs to open a reward box. */
export const requiredPoints = ({ needActive }: Pick<ActiveRewardRef, 'needActive'>): number =>
  ItemUtils.design2itemList(needActive)[0]?.count ?? 0;
