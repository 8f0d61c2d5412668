import { ItemUtils } from '#data/item/ItemUtils';
import type { RowOf } from '#data/ref/table';
import { Keyed } from '#framework/util/Keyed';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdCode } from '#protocol/codes';
import {
  type CmdAccumulativeChargeInfo,
  type CmdSevenHappyExchangeInfo,
  type CmdSevenHappyShopItemInfo,
  CmdSevenHappyTaskInfo,
  TaskState,
} from '#protocol/net';
import type { Rsp } from '#protocol/pairs';
import { activityTable } from '../activity/activityTable';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { byTaskState } from '../activity/taskOrder';
import { type CarnivalCharge, chargeState } from './CarnivalRules';
import { sevenHappyExchangeRef, sevenHappyRef, sevenHappyShopRef, sevenHappyTaskRef } from './tables';

export type CarnivalGoods = RowOf<typeof sevenHappyShopRef>;
export type CarnivalExchange = RowOf<typeof sevenHappyExchangeRef>;
type TaskRow = RowOf<typeof sevenHappyTaskRef>;

export const DAYS = [1, 2, 3, 4, 5, 6, 7];

/** The two kinds of tasks, which are also the numbers of their tabs. */
export enum SevenHappyEnum {
  TASK_TYPE_1 = 2,
  TASK_TYPE_2 = 3,
}

/** A task, and how far she is. */
export interface SevenHappyTaskVO {
  readonly ref: TaskRow;
  readonly data: CmdSevenHappyTaskInfo;
}

/** How one of the four pages of a day stands. */
export interface PageState {
  readonly isReady: boolean;
  readonly isDone: boolean;
}

/** A carnival of seven days: what the operators planned, and what she did of it. */
export class SevenHappyVO {
  /** By `chargeKey`. */
  receivedChargeReward: readonly string[] = [];
  /** The server has told what she did. */
  isKnown = false;
  readonly charges = new Keyed<CmdAccumulativeChargeInfo>(({ days }) => days);
  readonly tasks = new Keyed<CmdSevenHappyTaskInfo>(({ taskRefId }) => taskRefId);
  readonly bought = new Keyed<CmdSevenHappyShopItemInfo>(({ refId }) => refId);
  readonly exchanged = new Keyed<CmdSevenHappyExchangeInfo>(({ refId }) => refId);
  dynamicVO!: DynamicActivityVO;
  sevenHappyRefs: readonly CarnivalCharge[] = [];
  sevenHappyTaskRefs: readonly TaskRow[] = [];
  sevenHappyShopRefs: readonly CarnivalGoods[] = [];
  sevenHappyExchangeRefs: readonly CarnivalExchange[] = [];

  constructor(activity: DynamicActivityVO) {
    this.renew(activity);
  }

  /** Operators may change it while it runs. */
  renew(activity: DynamicActivityVO): void {
    this.dynamicVO = activity;
    this.sevenHappyRefs = activityTable(activity, sevenHappyRef);
    this.sevenHappyTaskRefs = activityTable(activity, sevenHappyTaskRef);
    this.sevenHappyShopRefs = activityTable(activity, sevenHappyShopRef);
    this.sevenHappyExchangeRefs = activityTable(activity, sevenHappyExchangeRef);
  }

  fill(answer: Rsp<CmdCode.SevenHappyInfo>): void {
    this.isKnown = true;
    this.charges.fill(answer.accumulativeChargeInfos);
    this.tasks.fill(answer.taskInfos);
    this.bought.fill(answer.shopItemInfos);
    this.exchanged.fill(answer.exchangeInfos);
    this.receivedChargeReward = answer.receivedChargeReward;
  }

  /** 1 is the day on which it opened. */
  get openDay(): number {
    return TimerUtils.getStartDay(this.dynamicVO.openTime);
  }

  /** Nothing more can be done or bought; what was reached can still be claimed. */
  get isOver(): boolean {
    return this.dynamicVO.endTime <= TimerUtils.serverTime;
  }

  // Rewards for what was paid

  chargesOn = (day: number): CarnivalCharge[] => this.sevenHappyRefs.filter(({ days }) => days === day);

  paidOn = (day: number): number => this.charges.get(day)?.accumulativeCharge ?? 0;

  chargeState = (row: CarnivalCharge) =>
    chargeState(row, { today: this.openDay, paid: this.paidOn(row.days), taken: this.receivedChargeReward });

  // Tasks

  tasksOn(day: number, kind: number): SevenHappyTaskVO[] {
    return this.sevenHappyTaskRefs
      .filter(({ days, type }) => days === day && type === kind)
      .map((ref) => ({ ref, data: this.tasks.get(ref.sevenDayGoalTaskRefId) ?? openTask(ref) }))
      .sort((a, b) => byTaskState(a.data.state, b.data.state) || a.data.taskRefId - b.data.taskRefId);
  }

  // Goods

  leftOf = ({ refId, canPayCount }: CarnivalGoods): number => canPayCount - (this.bought.get(refId)?.buyCount ?? 0);

  /** What has sold out comes last. */
  goodsOn(day: number): CarnivalGoods[] {
    const isSoldOut = (goods: CarnivalGoods): number => (this.leftOf(goods) > 0 ? 0 : 1);
    return this.sevenHappyShopRefs.filter(({ days }) => days === day).sort((a, b) => isSoldOut(a) - isSoldOut(b));
  }

  exchangesLeft = ({ refId, exchangeCount }: CarnivalExchange): number =>
    exchangeCount - (this.exchanged.get(refId)?.exchangeCount ?? 0);

  // The four pages of a day

  pageNames(day: number): string[] {
    const { sevenHappyRefs: charges, sevenHappyTaskRefs: tasks, sevenHappyShopRefs: goods } = this;
    const { TASK_TYPE_1, TASK_TYPE_2 } = SevenHappyEnum;
    const nameOf = (rows: readonly { readonly days: number; readonly typeName: string }[]): string =>
      rows.find(({ days }) => days === day)?.typeName ?? '';
    const tasksOf = (kind: number): readonly TaskRow[] => tasks.filter(({ type }) => type === kind);
    return [nameOf(charges), nameOf(tasksOf(TASK_TYPE_1)), nameOf(tasksOf(TASK_TYPE_2)), nameOf(goods)];
  }

  pageStates(day: number): PageState[] {
    const ofTasks = (kind: number): PageState => ({
      isReady: this.getRedPointShowOfTaskWithDay(kind, day),
      isDone: this.getRedPointFinishShowOfTaskWithDay(kind, day),
    });
    return [
      {
        isReady: this.getRedPointShowOfWelfareWithDay(day),
        isDone: this.getRedPointFinishShowOfWelfareWithDay(day),
      },
      ofTasks(SevenHappyEnum.TASK_TYPE_1),
      ofTasks(SevenHappyEnum.TASK_TYPE_2),
      { isReady: this.getRedPointShowOfShopWithDay(), isDone: this.getRedPointFinishShowOfShopWithDay(day) },
    ];
  }

  // What calls for her, and where nothing is left to do

  getRedPointShowOfWelfareWithDay = (day: number): boolean =>
    this.chargesOn(day).some((row) => this.chargeState(row) === 'ready');
  getRedPointFinishShowOfWelfareWithDay = (day: number): boolean =>
    this.chargesOn(day).every((row) => this.chargeState(row) === 'done');

  getRedPointShowOfTaskWithDay = (kind: number, day: number): boolean =>
    this.tasksOn(day, kind).some(({ data }) => data.state === TaskState.Achieved);
  getRedPointFinishShowOfTaskWithDay = (kind: number, day: number): boolean =>
    this.tasksOn(day, kind).every(({ data }) => data.state === TaskState.Finished);

  /** Goods never call. */
  getRedPointShowOfShop = (): boolean => false;
  getRedPointShowOfShopWithDay = this.getRedPointShowOfShop;
  getRedPointFinishShowOfShopWithDay = (day: number): boolean =>
    this.goodsOn(day).every((goods) => this.leftOf(goods) <= 0);

  getRedPointShowOfWelfare = (): boolean => DAYS.some(this.getRedPointShowOfWelfareWithDay);
  getRedPointShowOfTask = (kind: number): boolean => DAYS.some((day) => this.getRedPointShowOfTaskWithDay(kind, day));

  /** Some exchange can be paid. */
  getRedPointShowOfChange = (): boolean =>
    this.sevenHappyExchangeRefs.some((row) => this.exchangesLeft(row) > 0 && ItemUtils.isCostEnough(row.needActive));
}

const openTask = ({ sevenDayGoalTaskRefId: taskRefId }: TaskRow): CmdSevenHappyTaskInfo =>
  new CmdSevenHappyTaskInfo({ taskRefId, state: TaskState.Accepted });
