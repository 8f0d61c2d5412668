import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { AppFacade } from '#framework/facade/AppFacade';
import { proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import {
  type CmdDollarRewardInfoRspMsg,
  type CmdItemVO,
  type CmdTaskInfoListRspMsg,
  type CmdTaskInfoVO,
  CmdTaskType,
  TaskState,
} from '#protocol/net';
import { ActivityTasks } from './ActivityTasks';
import { TaskList } from './TaskList';
import {
  AchievementTaskRefMgr,
  type ActiveRewardRef,
  ActiveRewardRefMgr,
  DailyTaskRefMgr,
  type MainTaskRef,
  MainTaskRefMgr,
} from './TaskRefs';
import { MainTaskDialogView } from './view/MainTaskDialogView';

const { dailyType, achievementType, mainType, identityTask, talentType, interactTarget, clothesTarget } = CmdTaskType;
const { DAILY_POINT, ACHIEVEMENT_POINT } = eCURRENCY_INITIAL_TYPE;

const LOGIN_TYPES = [dailyType, achievementType, mainType, identityTask, interactTarget, clothesTarget];
/** Claimed one after the other: a popup each time would be in the way. */
const TOLD_BY_TIPS: readonly CmdTaskType[] = [dailyType, achievementType, mainType, identityTask];
const POINTS: readonly number[] = [DAILY_POINT, ACHIEVEMENT_POINT];

/** The player's tasks of every kind, as the server counts them. */
export class TaskProxy extends ActivityTasks {
  static override readonly NAME: string = 'TaskProxy';

  static get re(): TaskProxy {
    return proxyOf(this);
  }

  private readonly list = new TaskList();
  private moneyTarget = { id: 0, progress: 0 };

  override onRegister(): void {
    super.onRegister();
    SocketMgr.it.on(CmdCode.TaskInfoVobc, this, (change) => {
      this.list.merge(change.taskInfo);
      EventCenter.eventAll(CmdCode.TaskInfoVobc, change);
    });
    SocketMgr.it.on(CmdCode.DollarRewardInfoBc, this, (target) => this.keepTarget(CmdCode.DollarRewardInfoBc, target));
  }

  override clear(): void {
    super.clear();
    this.list.clear();
    this.moneyTarget = { id: 0, progress: 0 };
  }

  /** The daily tasks begin anew. */
  override dealOClock(): Promise<void> {
    return this.requestTaskInfo();
  }

  // What there is to do

  getTaskInfoList(type: CmdTaskType): CmdTaskInfoVO[] {
    return this.list.of(type);
  }

  getTaskInfo(type: CmdTaskType, taskRefId: number): CmdTaskInfoVO | undefined {
    return this.list.of(type).find((task) => task.taskRefId === taskRefId);
  }

  getFirstMainTask(): CmdTaskInfoVO | undefined {
    return this.list.of(mainType)[0];
  }

  /** The current main task with its row; nothing once the line is done. */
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

  /** The boxes that the points of a type open, the nearest first. */
  getPhaseRewardRefs(type: CmdTaskType): ActiveRewardRef[] {
    return ActiveRewardRefMgr.it.getAllRefs().filter((row) => row.type === type);
  }

  isTakePhaseReward(type: CmdTaskType, activeRewardRefId: number): boolean {
    return this.list.isBoxTaken(type, activeRewardRefId);
  }

  /** A daily task, an achievement, or one of their boxes can be claimed. */
  hasReward(type: CmdTaskType): boolean {
    const table = type === dailyType ? DailyTaskRefMgr.it : AchievementTaskRefMgr.it;
    const isReady = (id: number): boolean => this.getTaskInfo(type, id)?.state === TaskState.Achieved;
    if (table.getAllRefs().some(({ id }) => isReady(id))) return true;
    const points = type === dailyType ? this.getDailyPoint() : this.getAchievementPoint();
    return this.getPhaseRewardRefs(type).some(
      (row) => !this.isTakePhaseReward(type, row.activeRewardRefId) && points >= pointsFor(row),
    );
  }

  hasTaskReward(type: CmdTaskType): boolean {
    return this.list.of(type).some(({ state }) => state === TaskState.Achieved);
  }

  // Requests

  async requestLoginTaskInfo(): Promise<void> {
    const { taskInfo } = await this.requestTaskInfoByType(LOGIN_TYPES);
    EventCenter.event(NotifyName.GUIDE_TASK_INIT, [taskInfo.filter(({ type }) => type === mainType)]);
  }

  async requestTaskInfo(): Promise<void> {
    await this.requestTaskInfoByType([dailyType, achievementType]);
  }

  async requestIdentityTaskInfo(): Promise<void> {
    await this.requestTaskInfoByType([identityTask]);
  }

  async requestTalentTaskInfo(): Promise<void> {
    await this.requestTaskInfoByType([talentType]);
  }

  /** The answer holds all tasks of these types. */
  async requestTaskInfoByType(types: CmdTaskType[]): Promise<CmdTaskInfoListRspMsg> {
    const answer = await SocketMgr.it.send(CmdCode.TaskInfoList, { type: types });
    this.list.replace(types, answer.taskInfo);
    for (const info of answer.activeRewardInfo) this.list.takeBoxes(info);
    EventCenter.eventAll(CmdCode.TaskInfoList, answer);
    return answer;
  }

  async requestTaskReward(type: CmdTaskType, taskRefId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.TaskReward, { type, taskRefId });
    const reward = withoutPoints(answer.reward);
    if (TOLD_BY_TIPS.includes(answer.type)) UIHelper.showTipsItemRewards(reward);
    else UIHelper.showRewardView(reward);
    this.list.finish(answer.type, answer.taskRefId);
    EventCenter.eventAll(CmdCode.TaskReward, answer);
  }

  /** Everything of a type that can be claimed. */
  async requestTaskOnceReward(type: CmdTaskType): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.TaskOnceReward, { type });
    const reward = withoutPoints(answer.reward);
    if (answer.type === mainType) UIHelper.showRewardView(reward);
    else UIHelper.showTipsItemRewards(reward);
    this.list.finish(answer.type, answer.taskRefId);
    this.list.takeBoxes(answer.activeRewardInfo);
    EventCenter.eventAll(CmdCode.TaskOnceReward, answer);
  }

  async requestTaskActiveReward(type: CmdTaskType, activeRewardRefId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.TaskActiveReward, { type, activeRewardRefId });
    this.list.takeBoxes(answer.activeRewardInfo);
    UIHelper.showRewardView(ItemUtils.server2itemList(answer.reward));
    EventCenter.eventAll(CmdCode.TaskActiveReward, answer);
  }

  /** Whether to claim at once what is already done of the main line. */
  async requestTaskMainSweep(sweep: boolean): Promise<void> {
    EventCenter.event(CmdCode.TaskMainSweep, await SocketMgr.it.send(CmdCode.TaskMainSweep, { sweep }));
  }

  autoOpenCanRewardMainTaskDialog(): void {
    if (this.getFirstMainTask()?.state === TaskState.Achieved) ViewMgr.it.push(MainTaskDialogView);
  }

  // The money to be made

  /** The row of the current target; 0 when none is left. */
  getMakeMoneyTask(): number {
    return this.moneyTarget.id;
  }

  getMakeMoneyProgress(): number {
    return this.moneyTarget.progress;
  }

  async sendDollarRewardInfo(): Promise<void> {
    this.keepTarget(CmdCode.DollarRewardInfo, await SocketMgr.it.send(CmdCode.DollarRewardInfo));
  }

  async sendDollarRewardTake(): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.DollarRewardTake);
    UIHelper.showRewardView(ItemUtils.server2itemList(answer.reward));
    this.keepTarget(CmdCode.DollarRewardTake, answer);
  }

  private keepTarget(code: CmdCode, { refId, progress }: CmdDollarRewardInfoRspMsg): void {
    this.moneyTarget = { id: refId, progress: longToNumber(progress) };
    AppFacade.it.sendNotification(code);
  }
}

/** How many points open the box. */
export const pointsFor = ({ needActive }: ActiveRewardRef): number =>
  ItemUtils.design2itemList(needActive)[0]?.count ?? 0;

const withoutPoints = (reward: readonly CmdItemVO[]): ItemVO[] =>
  ItemUtils.server2itemList(reward).filter(({ itemRefId }) => !POINTS.includes(itemRefId));
