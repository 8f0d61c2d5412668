import { GlobalData } from '#data/player/GlobalData';
import type { Columns, Row, Table } from '#data/ref/table';
import { CyclicityType } from '#framework/enums/activities';
import { AppFacade } from '#framework/facade/AppFacade';
import { proxyOf } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { hear, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import {
  type CmdCyclicityActivityCollectInfo,
  CmdCyclicityActivityInfoRspMsg,
  type CmdCyclicityActivityShopItem,
  type CmdCyclicityActivityTaskInfo,
  CmdEnumActivityType,
  type CmdMyRankDataInfo,
  type CmdRankDataInfo,
  type CmdRedPointInfo,
  TaskState,
} from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import { DynamicActivityProxy } from '../activity/DynamicActivityProxy';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { stepState } from '../activity/StepRules';
import { shopPeriodAt } from './CyclicityRules';
import {
  cyclicityActivityCollectRef,
  cyclicityActivityConstantRef,
  cyclicityActivityProgressRef,
  cyclicityActivityShopRef,
} from './tables';

declare module '#framework/facade/Bodies' {
  interface Bodies {
    [NotifyName.CYCLICITY_CHANGE]: undefined;
  }
}

type Info = CmdCyclicityActivityInfoRspMsg;

interface State {
  readonly info: Info;
  /** What the server says of each page: "loginRed" and so on. */
  calls: ReadonlyMap<string, boolean>;
  rankInfo: readonly CmdRankDataInfo[];
  myRank: CmdMyRankDataInfo | null;
  /** She has seen the token in her bag. */
  itemRed: boolean;
  /** She has seen that she can draw. */
  summonRed: boolean;
  /** The last goods of the shop that she looked at. */
  seenPeriod: number;
}

/** The fair: for some days it draws, sells, pays and gives. */
export class CyclicityActivityProxy extends StateProxy<State> {
  static override readonly NAME: string = 'CyclicityActivityProxy';

  static get re(): CyclicityActivityProxy {
    return proxyOf(this);
  }

  protected fresh(): State {
    return {
      info: new CmdCyclicityActivityInfoRspMsg(),
      calls: new Map(),
      ...{ rankInfo: [], myRank: null, itemRed: false, summonRed: false, seenPeriod: -1 },
    };
  }

  override onRegister(): void {
    hear(CmdCode.CyclicityActivityInfoBc, this, ({ info }) => info && this.postCyclicityActivityInfo(info));
    hear(CmdCode.CyclicityActivityTaskUpdateBc, this, ({ task }) => this.keepTasks(task));
    hear(CmdCode.CyclicityActivityBuyBc, this, ({ shopItem }) => this.keepGoods(shopItem));
    hear(CmdCode.CyclicityActivityTakeInvestmentBuyBc, this, () => this.keep({ buyInvestment: true }));
    hear(CmdCode.CyclicityActivityChargeUpdateBc, this, ({ chargeVipExp }) => this.keep({ chargeVipExp }));
    hear(CmdCode.CyclityActivityTreasureHistoryBc, this);
  }

  /** Whatever it changes, the open page shows it. */
  private keep(news: Partial<Info>): void {
    Object.assign(this.state.info, news);
    AppFacade.it.tell(NotifyName.CYCLICITY_CHANGE);
  }

  private postCyclicityActivityInfo(info: Info): void {
    this.keep(info);
  }

  private keepTasks(news: readonly CmdCyclicityActivityTaskInfo[]): void {
    this.keep({ task: patched(this.state.info.task, news, ({ taskRefId }) => taskRefId) });
  }

  private keepGoods(goods: CmdCyclicityActivityShopItem | null): void {
    if (goods) this.keep({ shopItem: patched(this.state.info.shopItem, [goods], ({ refId }) => refId) });
  }

  private keepCollect(info: CmdCyclicityActivityCollectInfo | null): void {
    if (info) this.keep({ collectInfo: patched(this.state.info.collectInfo, [info], ({ refId }) => refId) });
  }

  // The fair, and what she did there

  get activity(): DynamicActivityVO | null {
    return DynamicActivityProxy.re.getActivityVOs(CmdEnumActivityType.CyclicityActivity)[0] ?? null;
  }

  /** After that it only pays what was earned. */
  get isOver(): boolean {
    return (this.activity?.endTime ?? 0) <= TimerUtils.serverTime;
  }

  /** Counted from 1. */
  get today(): number {
    return this.activity ? TimerUtils.distanceStartTime(this.activity.startTime) : 0;
  }

  get info(): Readonly<Info> {
    return this.state.info;
  }

  get progress(): number {
    return longToNumber(this.info.progress);
  }

  /** In the order of the table; without a fair there are none. */
  getRef<C extends Columns>(declaration: Table<C>): Row<C>[] {
    return this.activity ? activityTable(this.activity, declaration) : [];
  }

  getConstant = (name: string): string =>
    this.getRef(cyclicityActivityConstantRef).find(({ refId }) => refId === name)?.value ?? '';

  getTask = (id: number): CmdCyclicityActivityTaskInfo | undefined =>
    this.info.task.find(({ taskRefId }) => taskRefId === id);
  getTaskState = (id: number): TaskState => this.getTask(id)?.state ?? TaskState.Accepted;

  getRankReward = (kind: CyclicityType): boolean =>
    this.info.rankReward.some(({ type, rankReward }) => type === kind && rankReward);

  getCollectCount = (id: number): number => this.info.collectInfo.find(({ refId }) => refId === id)?.count ?? 0;

  /** Of the gifts for draws, the places of those that can be had: the first is 1. */
  canProgressReward(): number[] {
    return this.progressSteps.flatMap(({ state }, index) => (state === 'ready' ? index + 1 : []));
  }

  get progressSteps() {
    const { progress, info } = this;
    return this.getRef(cyclicityActivityProgressRef)
      .sort((a, b) => a.progress - b.progress)
      .map((row) => ({
        ...row,
        state: stepState({ refId: row.refId, goal: row.progress }, progress, info.progressReward),
      }));
  }

  /** What the shop sells at present. */
  get goods() {
    const { shopItem } = this.info;
    return this.getRef(cyclicityActivityShopRef).flatMap((row) => {
      const item = shopItem.find(({ refId }) => refId === row.refId);
      return item ? { ...row, isBought: item.buy } : [];
    });
  }

  /** Those that can still be had come first. */
  get collection() {
    return this.getRef(cyclicityActivityCollectRef)
      .map((row) => ({ ...row, left: row.count - this.getCollectCount(row.refId) }))
      .sort((a, b) => Number(b.left > 0) - Number(a.left > 0) || a.refId - b.refId);
  }

  get rankInfo(): readonly CmdRankDataInfo[] {
    return this.state.rankInfo;
  }
  get myRank(): CmdMyRankDataInfo | null {
    return this.state.myRank;
  }

  // What calls for her

  keepCalls({ extInfo }: CmdRedPointInfo): void {
    this.state.calls = new Map([...this.state.calls, ...extInfo.map(({ id, show }) => [id, show] as const)]);
  }

  calls = (name: string): boolean => this.state.calls.get(name) ?? false;

  get itemRed(): boolean {
    return this.state.itemRed;
  }
  set itemRed(isSeen: boolean) {
    this.state.itemRed = isSeen;
  }

  get summonRed(): boolean {
    return this.state.summonRed;
  }

  /** The period of the shop that runs. */
  get shopRefreshCount(): number {
    return this.activity ? shopPeriodAt(this.activity, TimerUtils.serverTime) : 0;
  }

  /** She has seen the goods that the shop has now, in this visit or before the last one ended. */
  get shopRed(): boolean {
    const { activity, isOver } = this;
    if (!activity || isOver) return true;
    const lastVisit = shopPeriodAt(activity, longToNumber(GlobalData.player.lastOfflineTime));
    return Math.max(lastVisit, this.state.seenPeriod) >= this.shopRefreshCount;
  }

  /** She looks at a page. The server remembers the first time. */
  setRed(kind: CyclicityType): void {
    if (kind === CyclicityType.summon) this.state.summonRed = true;
    if (kind === CyclicityType.shop) this.state.seenPeriod = this.shopRefreshCount;
    if (!this.info.redPoint.some(({ type }) => type === kind)) void this.sendCyclicityActivityRedPointUpdate(kind);
    AppFacade.it.tell(NotifyName.CYCLICITY_RED_CHANGE);
  }

  // Requests

  private get named() {
    return { activityId: this.activity?.activityId ?? '' };
  }

  sendCyclicityActivityInfo = () =>
    request(CmdCode.CyclicityActivityInfo, this.named, (info) => this.postCyclicityActivityInfo(info));

  /** `lost`: a day that she missed, for money. */
  sendCyclicityActivityTakeLoginReward = (days: number, lost: boolean) =>
    request(CmdCode.CyclicityActivityTakeLoginReward, { ...this.named, days, lost }, ({ loginDays, loginReward }) =>
      this.keep({ loginDays, loginReward }),
    );

  sendCyclicityActivitySummon = (count: number) =>
    request(CmdCode.CyclicityActivitySummon, { ...this.named, count }, ({ progress }) => this.keep({ progress }));

  sendCyclicityActivityBuyItem = (count: number) => request(CmdCode.CyclicityActivityBuyItem, { ...this.named, count });

  sendCyclicityActivityTakeProgressReward = (refId: number) =>
    request(CmdCode.CyclicityActivityTakeProgressReward, { ...this.named, refId }, ({ progressReward }) =>
      this.keep({ progressReward }),
    );

  sendCyclicityActivityRank = (type: CyclicityType) =>
    request(CmdCode.CyclicityActivityRank, { ...this.named, type }, ({ rankInfos, myRank }) =>
      Object.assign(this.state, { rankInfo: rankInfos, myRank }),
    );

  sendCyclicityActivityTakeRankReward = (type: CyclicityType) =>
    request(CmdCode.CyclicityActivityTakeRankReward, { ...this.named, type }, () =>
      this.keep({ rankReward: [...this.info.rankReward, { type, rankReward: true }] }),
    );

  sendCyclicityActivityTakeTaskReward = (refId: number) =>
    request(
      CmdCode.CyclicityActivityTakeTaskReward,
      { ...this.named, refId },
      ({ task }) => task && this.keepTasks([task]),
    );

  sendCyclicityActivityShopBuy = (refId: number) =>
    request(CmdCode.CyclicityActivityShopBuy, { ...this.named, refId }, ({ shopItem }) => this.keepGoods(shopItem));

  /** `cost`: before their time is over, for money. */
  sendCyclicityActivityShopRefresh = (cost = false) =>
    request(CmdCode.CyclicityActivityShopRefresh, { ...this.named, cost }, ({ shopItem }) => this.keep({ shopItem }));

  sendCyclicityActivityTakeInvestmentReward = (refId: number) =>
    request(CmdCode.CyclicityActivityTakeInvestmentReward, { ...this.named, refId }, ({ investmentReward }) =>
      this.keep({ investmentReward }),
    );

  sendCyclicityActivityTakeChargeReward = (refId: number) =>
    request(CmdCode.CyclicityActivityTakeChargeReward, { ...this.named, refId }, ({ chargeReward }) =>
      this.keep({ chargeReward }),
    );

  sendCyclicityActivityTreasure = (count: number) =>
    request(CmdCode.CyclicityActivityTreasure, { ...this.named, count }, ({ lastFreeTreasureTime, luckyPoints }) =>
      this.keep({ lastFreeTreasureTime, luckyPoints }),
    );

  sendCyclicityActivityCollectEnter = () => request(CmdCode.CyclicityActivityCollectEnter, this.named);

  sendCyclicityActivityCollectExchange = (refId: number, count: number) =>
    request(CmdCode.CyclicityActivityCollectExchange, { ...this.named, refId, count }, ({ collectInfo }) =>
      this.keepCollect(collectInfo),
    );

  sendCyclicityActivityRedPointUpdate = (type: CyclicityType) =>
    request(CmdCode.CyclicityActivityRedPointUpdate, { ...this.named, type }, () =>
      this.keep({ redPoint: [...this.info.redPoint, { type, value: 1 }] }),
    );
}

/** The old records with the new ones in their places. */
function patched<T>(old: readonly T[], news: readonly T[], idOf: (record: T) => number): T[] {
  return [...new Map([...old, ...news].map((record) => [idOf(record), record])).values()];
}
