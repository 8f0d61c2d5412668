import { GlobalData } from '#data/player/GlobalData';
import { activityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { Counts } from '#features/activities/activity/Counts';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { keepNews } from '#features/activities/activity/keepNews';
import { stepState } from '#features/activities/activity/StepRules';
import { CyclicityType } from '#framework/enums/activities';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import {
  CmdCyclicityActivityRankRewardInfo,
  type CmdCyclicityActivityShopItem,
  CmdEnumActivityType,
  type CmdMyRankDataInfo,
  type CmdRankDataInfo,
  type CmdRedPointInfo,
} from '#protocol/net';
import type { Int64 } from '#protocol/wire';
import { shopPeriodAt } from './CyclicityRules';
import * as tables from './tables';

interface State {
  /** What the server says of each page: "loginRed" and so on. It may come before the fair is known. */
  calls: ReadonlyMap<string, boolean>;
}

const NO_DAYS: readonly number[] = [];

/** The fair: for some days it draws, sells, pays and gives. */
export class CyclicityActivityProxy extends StateProxy<State> {
  static override readonly NAME: string = 'CyclicityActivityProxy';
  declare static readonly re: CyclicityActivityProxy;

  readonly records = activityRecords({
    type: CmdEnumActivityType.CyclicityActivity,
    tables: {
      pages: tables.cyclicityActivityTypeRef,
      days: tables.cyclicityActivityLoginRef,
      prizes: tables.cyclicityActivitySummonRef,
      steps: tables.cyclicityActivityProgressRef,
      bands: tables.cyclicityActivityRankRef,
      tasks: tables.cyclicityActivityTaskRef,
      wares: tables.cyclicityActivityShopRef,
      swaps: tables.cyclicityActivityCollectRef,
      payOuts: tables.cyclicityActivityInvestmentRef,
      constants: tables.cyclicityActivityConstantRef,
      charges: tables.cyclicityActivityChargeRef,
    },
    known: () => ({
      loginDays: 0,
      loginReward: NO_DAYS,
      progress: 0 as Int64,
      progressReward: NO_DAYS,
      chargeVipExp: 0,
      chargeReward: NO_DAYS,
      buyInvestment: false,
      investmentReward: NO_DAYS,
      task: new ActivityTasks(),
      collectInfo: new Counts('refId', 'count'),
      shopItem: [] as readonly CmdCyclicityActivityShopItem[],
      rankReward: [] as readonly CmdCyclicityActivityRankRewardInfo[],
      rankInfos: [] as readonly CmdRankDataInfo[],
      myRank: null as CmdMyRankDataInfo | null,
      /** The pages that she has looked at. */
      redPoint: [] as readonly { readonly type: number }[],
      /** She has seen the token in her bag, and that she can draw. */
      itemRed: false,
      summonRed: false,
      /** The last goods of the shop that she looked at. */
      seenPeriod: -1,
    }),
    ask: () => this.sendCyclicityActivityInfo(),
  });

  protected fresh(): State {
    return { calls: new Map() };
  }

  override clear(): void {
    this.forgetCalls();
    this.records.clear();
  }

  /** The next fair calls anew. */
  forgetCalls = (): void => super.clear();

  override onRegister(): void {
    const { records } = this;
    records.hear(CmdCode.CyclicityActivityInfoBc, (fair, { info }) => info && keepNews(fair, info, true));
    records.hear(CmdCode.CyclicityActivityTaskUpdateBc);
    records.hear(CmdCode.CyclicityActivityBuyBc, (fair, { shopItem }) => keepGoods(fair, shopItem));
    records.hear(CmdCode.CyclicityActivityTakeInvestmentBuyBc, (fair) => {
      fair.buyInvestment = true;
    });
    records.hear(CmdCode.CyclicityActivityChargeUpdateBc);
    handleBroadcast(CmdCode.CyclityActivityTreasureHistoryBc, this);
  }

  // The fair, and what she did there

  get info(): Fair | undefined {
    return this.records.get();
  }

  get activity(): DynamicActivityVO | null {
    return this.info?.activity ?? null;
  }

  /** After that it only pays what was earned. */
  get isOver(): boolean {
    return this.activity?.isOver ?? true;
  }

  /** Counted from 1. */
  get today(): number {
    return this.activity ? TimerUtils.distanceStartTime(this.activity.startTime) : 0;
  }

  get progress(): number {
    return longToNumber(this.info?.progress);
  }

  getConstant = (name: string): string => this.info?.constants.find(({ refId }) => refId === name)?.value ?? '';

  getRankReward = (kind: CyclicityType): boolean =>
    !!this.info?.rankReward.some(({ type, rankReward }) => type === kind && rankReward);

  /** Of the gifts for draws, the places of those that can be had: the first is 1. */
  canProgressReward(): number[] {
    return this.progressSteps.flatMap(({ state }, index) => (state === 'ready' ? index + 1 : []));
  }

  get progressSteps() {
    const { steps = [], progressReward = [] } = this.info ?? {};
    return [...steps]
      .sort((a, b) => a.progress - b.progress)
      .map((row) => ({
        ...row,
        state: stepState({ refId: row.refId, goal: row.progress }, this.progress, progressReward),
      }));
  }

  /** What the shop sells at present. */
  get goods() {
    const { shopItem = [], wares = [] } = this.info ?? {};
    return wares.flatMap((row) => {
      const item = shopItem.find(({ refId }) => refId === row.refId);
      return item ? { ...row, isBought: item.buy } : [];
    });
  }

  // What calls for her

  keepCalls({ extInfo }: CmdRedPointInfo): void {
    this.state.calls = new Map([...this.state.calls, ...extInfo.map(({ id, show }) => [id, show] as const)]);
  }

  calls = (name: string): boolean => this.state.calls.get(name) ?? false;

  /** The period of the shop that runs. */
  get shopRefreshCount(): number {
    return this.activity ? shopPeriodAt(this.activity, TimerUtils.serverTime) : 0;
  }

  /** She has seen the goods that the shop has now, in this visit or before the last one ended. */
  get shopRed(): boolean {
    const { activity, info } = this;
    if (!activity || !info || this.isOver) return true;
    const lastVisit = shopPeriodAt(activity, longToNumber(GlobalData.player.lastOfflineTime));
    return Math.max(lastVisit, info.seenPeriod) >= this.shopRefreshCount;
  }

  /** She looks at a page. The server remembers the first time. */
  setRed(kind: CyclicityType): void {
    const { info } = this;
    if (!info) return;
    if (kind === CyclicityType.summon) info.summonRed = true;
    if (kind === CyclicityType.shop) info.seenPeriod = this.shopRefreshCount;
    if (!info.redPoint.some(({ type }) => type === kind)) void this.sendCyclicityActivityRedPointUpdate(kind);
    AppFacade.it.tell(NotifyName.CYCLICITY_RED_CHANGE);
  }

  // Requests

  private get named() {
    return { activityId: this.activity?.activityId ?? '' };
  }

  sendCyclicityActivityInfo = (): Promise<unknown> => this.records.fetch(CmdCode.CyclicityActivityInfo, this.named);

  /** `lost`: a day that she missed, for money. */
  sendCyclicityActivityTakeLoginReward = (days: number, lost: boolean) =>
    this.records.send(CmdCode.CyclicityActivityTakeLoginReward, { ...this.named, days, lost });

  /** Whoever asks shows what was drawn. */
  sendCyclicityActivitySummon = (count: number) =>
    request(CmdCode.CyclicityActivitySummon, { ...this.named, count }, ({ progress }) =>
      this.records.keep(undefined, { progress }),
    );

  sendCyclicityActivityBuyItem = (count: number) => request(CmdCode.CyclicityActivityBuyItem, { ...this.named, count });

  sendCyclicityActivityTakeProgressReward = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityTakeProgressReward, { ...this.named, refId });

  sendCyclicityActivityRank = (type: CyclicityType) =>
    this.records.send(CmdCode.CyclicityActivityRank, { ...this.named, type });

  sendCyclicityActivityTakeRankReward = (type: CyclicityType) =>
    this.records.send(CmdCode.CyclicityActivityTakeRankReward, { ...this.named, type }, (fair) => {
      fair.rankReward = [...fair.rankReward, new CmdCyclicityActivityRankRewardInfo({ type, rankReward: true })];
    });

  sendCyclicityActivityTakeTaskReward = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityTakeTaskReward, { ...this.named, refId });

  sendCyclicityActivityShopBuy = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityShopBuy, { ...this.named, refId }, (fair, { shopItem }) =>
      keepGoods(fair, shopItem),
    );

  /** `cost`: before their time is over, for money. */
  sendCyclicityActivityShopRefresh = (cost = false) =>
    this.records.send(CmdCode.CyclicityActivityShopRefresh, { ...this.named, cost });

  sendCyclicityActivityTakeInvestmentReward = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityTakeInvestmentReward, { ...this.named, refId });

  sendCyclicityActivityTakeChargeReward = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityTakeChargeReward, { ...this.named, refId });

  sendCyclicityActivityTreasure = (count: number) =>
    this.records.send(CmdCode.CyclicityActivityTreasure, { ...this.named, count });

  sendCyclicityActivityCollectEnter = () => request(CmdCode.CyclicityActivityCollectEnter, this.named);

  sendCyclicityActivityCollectExchange = (refId: number, count: number) =>
    this.records.send(CmdCode.CyclicityActivityCollectExchange, { ...this.named, refId, count });

  sendCyclicityActivityRedPointUpdate = (type: CyclicityType) =>
    this.records.send(CmdCode.CyclicityActivityRedPointUpdate, { ...this.named, type }, (fair) => {
      fair.redPoint = [...fair.redPoint, { type }];
    });
}

export type Fair = RecordOf<CyclicityActivityProxy['records']>;

function keepGoods(fair: Pick<Fair, 'shopItem'>, goods: CmdCyclicityActivityShopItem | null): void {
  if (goods) fair.shopItem = fair.shopItem.map((one) => (one.refId === goods.refId ? goods : one));
}
