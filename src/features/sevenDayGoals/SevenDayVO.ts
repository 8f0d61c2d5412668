import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import type { RowOf } from '#data/ref/table';
import { Day, Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Keyed } from '#framework/util/Keyed';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdCode } from '#protocol/codes';
import { CmdCommonTaskInfo, type SevenDayGiftInfo, TaskState } from '#protocol/net';
import type { Rsp } from '#protocol/pairs';
import { activityTable } from '../activity/activityTable';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { byTaskState } from '../activity/taskOrder';
import { pointsFor } from '../task/TaskProxy';
import { sevenDayActiveRewardRef, sevenDayGoalShopRef, sevenDayGoalTaskRef } from './tables';

export type GoalTask = RowOf<typeof sevenDayGoalTaskRef>;
export type GoalPackage = RowOf<typeof sevenDayGoalShopRef>;
export type GoalReward = RowOf<typeof sevenDayActiveRewardRef>;

/** A tab of a day, by one of its rows. */
export type GoalTab = GoalTask | GoalPackage;
export const isPackage = (tab: GoalTab): tab is GoalPackage => 'canPayCount' in tab;

const { SEVEN_DAY_ACTIVITY_SCORE } = eCURRENCY_INITIAL_TYPE;
const TOTAL_DAYS = 7;

/** The goals of a player's first days: what the operators planned, and what she did of it. */
export class SevenDayVO {
  purchasedGift: readonly SevenDayGiftInfo[] = [];
  /** The rewards of her points that she took. */
  activeReward: readonly number[] = [];
  ignoreTips = false;
  /** The server has told what she did. */
  isKnown = false;
  private activity!: DynamicActivityVO;
  private taskRows = new Keyed<GoalTask>(({ sevenDayGoalTaskRefId }) => sevenDayGoalTaskRefId);
  private packageRows: readonly GoalPackage[] = [];
  private rewardRows: readonly GoalReward[] = [];
  private readonly tasks = new Keyed<CmdCommonTaskInfo>(({ taskRefId }) => taskRefId);

  constructor(activity: DynamicActivityVO) {
    this.setDynamicActivityVO(activity);
  }

  /** Operators may change it while it runs. */
  setDynamicActivityVO(activity: DynamicActivityVO): void {
    this.activity = activity;
    this.taskRows.fill(activityTable(activity, sevenDayGoalTaskRef));
    this.packageRows = activityTable(activity, sevenDayGoalShopRef);
    this.rewardRows = activityTable(activity, sevenDayActiveRewardRef);
  }

  /** Tasks of which the server says nothing are open. */
  fill({ purchasedGift, activeReward, ignoreTips, tasks }: Rsp<CmdCode.SevenDayActivityInfo>): void {
    const open = this.taskRows.all.map(
      ({ sevenDayGoalTaskRefId: taskRefId }) => new CmdCommonTaskInfo({ taskRefId, state: TaskState.Accepted }),
    );
    this.tasks.fill([...open, ...tasks]);
    Object.assign(this, { purchasedGift, activeReward, ignoreTips, isKnown: true });
  }

  keepTasks(tasks: readonly CmdCommonTaskInfo[]): void {
    this.tasks.patch(tasks);
  }

  getDynamicVO = (): DynamicActivityVO => this.activity;
  getActivityId = (): string => this.activity.activityId;
  getSevenDayActiveRewardRefs = (): readonly GoalReward[] => this.rewardRows;
  getSevenDayGoalTaskRef = (id: number): GoalTask | undefined => this.taskRows.get(id);
  getSevenDayGoalShopRef = (id: number): GoalPackage | undefined =>
    this.packageRows.find(({ sevenDayGoalShopRefId }) => sevenDayGoalShopRefId === id);

  // Days

  getTotalDay = (): number => TOTAL_DAYS;

  /** Milliseconds from now; both are counted from the day on which she registered. */
  getActivityTaskEndTime = (): number => untilEnd('sevenDayEndTime');
  getActivityRewardEndTime = (): number => untilEnd('sevenDayRewardEndTime');

  activityOpen = (): boolean => this.getActivityRewardEndTime() >= 0;

  /** Each begins at its midnight; the last one stays. */
  getDayNum = (): number => TOTAL_DAYS - Math.max(0, Math.ceil(this.getActivityTaskEndTime() / Day) - 1);

  // Tasks and packages

  getCmdCommonTaskInfo = (id: number): CmdCommonTaskInfo | undefined => this.tasks.get(id);
  getTasks = (): readonly CmdCommonTaskInfo[] => this.tasks.all;

  private tasksOf(day: number, type?: number): { readonly info: CmdCommonTaskInfo; readonly row: GoalTask }[] {
    return this.tasks.all.flatMap((info) => {
      const row = this.taskRows.get(info.taskRefId);
      return row?.days === day && (type ?? row.type) === row.type ? { info, row } : [];
    });
  }

  /** The tasks of a tab. */
  getTaskRefs = (day: number, type: number): GoalTask[] =>
    this.tasksOf(day, type)
      .sort((a, b) => byTaskState(a.info.state, b.info.state))
      .map(({ row }) => row);

  getPackageRefs = (day: number, type: number): GoalPackage[] =>
    this.packageRows.filter((row) => row.days === day && row.type === type);

  getPackageBuyCount = (id: number): number => this.purchasedGift.find(({ refId }) => refId === id)?.buyCount ?? 0;

  /** The tabs of a day: each name once. */
  getTaskDayRefs(day: number): GoalTab[] {
    const rows: GoalTab[] = this.packageRows.filter(({ days }) => days === day);
    rows.push(...this.tasksOf(day).map(({ row }) => row));
    return rows
      .filter(({ typeName }, index) => rows.findIndex((row) => row.typeName === typeName) === index)
      .sort((a, b) => a.type - b.type);
  }

  checkTaskTabCanReward = (day: number, type: number): boolean =>
    this.getPackageRefs(day, type).length === 0 &&
    this.tasksOf(day, type).some(({ info }) => info.state === TaskState.Achieved);

  checkTaskTabFinish(day: number, type: number): boolean {
    const packages = this.getPackageRefs(day, type);
    if (packages.length === 0) return this.tasksOf(day, type).every(({ info }) => info.state === TaskState.Finished);
    return packages.every((row) => this.getPackageBuyCount(row.sevenDayGoalShopRefId) >= row.canPayCount);
  }

  checkDayTabCanReward = (day: number): boolean =>
    day <= this.getDayNum() && this.getTaskDayRefs(day).some(({ type }) => this.checkTaskTabCanReward(day, type));

  checkDayTabFinish = (day: number): boolean =>
    day <= this.getDayNum() && this.getTaskDayRefs(day).every(({ type }) => this.checkTaskTabFinish(day, type));

  /** On some day so far something can be claimed. */
  checkDayTabAllFinish = (): boolean =>
    Array.from({ length: this.getDayNum() }, (_, index) => index + 1).some(this.checkDayTabCanReward);

  /** The tip that VIPs get more is due. */
  hasVipReward = (taskId: number): boolean =>
    GlobalData.player.vipLevel > 1 && this.getCmdCommonTaskInfo(taskId)?.state === TaskState.Finished;

  // Points

  get score(): number {
    return ItemUtils.getResItemNum(SEVEN_DAY_ACTIVITY_SCORE);
  }

  isTakePhaseReward = (refId: number): boolean => this.activeReward.includes(refId);

  canTakePhaseReward = (row: GoalReward): boolean => !this.isTakePhaseReward(row.refId) && this.score >= pointsFor(row);

  checkHasPhaseReward = (): boolean => this.rewardRows.some(this.canTakePhaseReward);

  /** What she works for now: the first one that she hasn't reached or taken, in the end the last. */
  get phase(): GoalReward | undefined {
    const isAhead = (row: GoalReward): boolean => pointsFor(row) > this.score || !this.isTakePhaseReward(row.refId);
    return this.rewardRows.find(isAhead) ?? this.rewardRows.at(-1);
  }

  /** Points are told apart from other rewards. */
  getRewardExceptScore(text: string): { readonly reward: readonly ItemVO[]; readonly score: number } {
    const items = ItemUtils.design2itemList(text);
    const isScore = ({ itemRefId }: ItemVO): boolean => itemRefId === SEVEN_DAY_ACTIVITY_SCORE;
    return {
      reward: items.filter((item) => !isScore(item)),
      score: items.filter(isScore).reduce((sum, { count }) => sum + count, 0),
    };
  }
}

function untilEnd(constant: string): number {
  const first = TimerUtils.zeroPoint(longToNumber(GlobalData.player.registerTime));
  return first + getConstantRefNumber(constant) * Second - TimerUtils.serverTime;
}
