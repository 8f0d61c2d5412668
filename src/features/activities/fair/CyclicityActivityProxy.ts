import { GlobalData } from '#data/player/GlobalData';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { mergeMessage } from '#features/activities/activity/mergeMessage';
import { goalState } from '#features/activities/activity/StepRules';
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
  /** Badge states from the server by name, such as "loginRed". They may arrive before the activity itself. */
  calls: ReadonlyMap<string, boolean>;
}

const EMPTY_LIST: readonly number[] = [];

/** State of the fair, a limited-time activity with sign-in rewards, a shop, tasks, a lottery and more. */
export class CyclicityActivityProxy extends StateProxy<State> {
  static override readonly NAME: string = 'CyclicityActivityProxy';
  declare static readonly re: CyclicityActivityProxy;

  readonly records = createActivityRecords({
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
      loginReward: EMPTY_LIST,
      progress: 0 as Int64,
      progressReward: EMPTY_LIST,
      chargeVipExp: 0,
      chargeReward: EMPTY_LIST,
      buyInvestment: false,
      investmentReward: EMPTY_LIST,
      task: new ActivityTasks(),
      collectInfo: new CountsById('refId', 'count'),
      shopItem: [] as readonly CmdCyclicityActivityShopItem[],
      rankReward: [] as readonly CmdCyclicityActivityRankRewardInfo[],
      rankInfos: [] as readonly CmdRankDataInfo[],
      myRank: null as CmdMyRankDataInfo | null,
      /** Pages of the fair that the player has opened. An unopened page can have a badge (red dot) for being new. */
      redPoint: [] as readonly { readonly type: number }[],
      /**
       * Whether the player has tapped the fair's token in the bag (`itemRed`) and opened the lottery page (`summonRed`)
       * since login.
       */
      itemRed: false,
      summonRed: false,
      /** Index of the last shop period whose goods the player has seen since login; -1 if none. */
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

  /** Forgets the badge states that the server has sent. Otherwise, they would reappear at the next fair. */
  forgetCalls = (): void => super.clear();

  override onRegister(): void {
    const { records } = this;
    records.hear(CmdCode.CyclicityActivityInfoBc, (fair, { info }) => info && mergeMessage(fair, info, true));
    records.hear(CmdCode.CyclicityActivityTaskUpdateBc);
    records.hear(CmdCode.CyclicityActivityBuyBc, (fair, { shopItem }) => updateShopItem(fair, shopItem));
    records.hear(CmdCode.CyclicityActivityTakeInvestmentBuyBc, (fair) => {
      fair.buyInvestment = true;
    });
    records.hear(CmdCode.CyclicityActivityChargeUpdateBc);
    handleBroadcast(CmdCode.CyclityActivityTreasureHistoryBc, this);
  }

  get info(): FairRecord | undefined {
    return this.records.get();
  }

  get activity(): DynamicActivityVO | null {
    return this.info?.activity ?? null;
  }

  /** Whether the play phase has ended. Earned rewards can still be claimed. */
  get isOver(): boolean {
    return this.activity?.isOver ?? true;
  }

  /** Current day of the fair, counted from 1; 0 if no fair is running. */
  get today(): number {
    return this.activity ? TimerUtils.distanceStartTime(this.activity.startTime) : 0;
  }

  get progress(): number {
    return longToNumber(this.info?.progress);
  }

  getConstant = (name: string): string => this.info?.constants.find(({ refId }) => refId === name)?.value ?? '';

  getRankReward = (kind: CyclicityType): boolean =>
    !!this.info?.rankReward.some(({ type, rankReward }) => type === kind && rankReward);

  /** Lists the claimable rewards for lottery draws by position: 1 is the reward for the fewest draws. */
  canProgressReward(): number[] {
    return this.progressSteps.flatMap(({ state }, index) => (state === 'ready' ? index + 1 : []));
  }

  get progressSteps() {
    const { steps = [], progressReward = [] } = this.info ?? {};
    return [...steps]
      .sort((a, b) => a.progress - b.progress)
      .map((row) => ({
        ...row,
        state: goalState({ refId: row.refId, goal: row.progress }, this.progress, progressReward),
      }));
  }

  /** Goods in the shop, including those that the player has bought. */
  get goods() {
    const { shopItem = [], wares = [] } = this.info ?? {};
    return wares.flatMap((row) => {
      const item = shopItem.find(({ refId }) => refId === row.refId);
      return item ? { ...row, isBought: item.buy } : [];
    });
  }

  keepCalls({ extInfo }: CmdRedPointInfo): void {
    this.state.calls = new Map([...this.state.calls, ...extInfo.map(({ id, show }) => [id, show] as const)]);
  }

  calls = (name: string): boolean => this.state.calls.get(name) ?? false;

  /** Number of times that the shop's goods have changed on schedule: the index of the current shop period. */
  get shopRefreshCount(): number {
    return this.activity ? shopPeriodAt(this.activity, TimerUtils.serverTime) : 0;
  }

  /**
   * Whether the player has seen the current shop goods, in this session or before the last logout. The badge is lit
   * while this is false.
   */
  get shopRed(): boolean {
    const { activity, info } = this;
    if (!activity || !info || this.isOver) return true;
    const lastVisit = shopPeriodAt(activity, longToNumber(GlobalData.player.lastOfflineTime));
    return Math.max(lastVisit, info.seenPeriod) >= this.shopRefreshCount;
  }

  /** Marks a page as opened, which can turn off its badge. Notifies the server only the first time. */
  setRed(kind: CyclicityType): void {
    const { info } = this;
    if (!info) return;
    if (kind === CyclicityType.summon) info.summonRed = true;
    if (kind === CyclicityType.shop) info.seenPeriod = this.shopRefreshCount;
    if (!info.redPoint.some(({ type }) => type === kind)) void this.sendCyclicityActivityRedPointUpdate(kind);
    AppFacade.it.tell(NotifyName.CYCLICITY_RED_CHANGE);
  }

  private get activityParams() {
    return { activityId: this.activity?.activityId ?? '' };
  }

  sendCyclicityActivityInfo = (): Promise<unknown> =>
    this.records.fetch(CmdCode.CyclicityActivityInfo, this.activityParams);

  /** Claims the sign-in reward of a day. With `lost`, buys the reward of a missed day. */
  sendCyclicityActivityTakeLoginReward = (days: number, lost: boolean) =>
    this.records.send(CmdCode.CyclicityActivityTakeLoginReward, { ...this.activityParams, days, lost });

  /**
   * Draws prizes in the lottery. Unlike other requests, doesn't show the won items: the lottery page shows them after
   * its animation.
   */
  sendCyclicityActivitySummon = (count: number) =>
    request(CmdCode.CyclicityActivitySummon, { ...this.activityParams, count }, ({ progress }) =>
      this.records.keep(undefined, { progress }),
    );

  sendCyclicityActivityBuyItem = (count: number) =>
    request(CmdCode.CyclicityActivityBuyItem, { ...this.activityParams, count });

  sendCyclicityActivityTakeProgressReward = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityTakeProgressReward, { ...this.activityParams, refId });

  sendCyclicityActivityRank = (type: CyclicityType) =>
    this.records.send(CmdCode.CyclicityActivityRank, { ...this.activityParams, type });

  sendCyclicityActivityTakeRankReward = (type: CyclicityType) =>
    this.records.send(CmdCode.CyclicityActivityTakeRankReward, { ...this.activityParams, type }, (fair) => {
      fair.rankReward = [...fair.rankReward, new CmdCyclicityActivityRankRewardInfo({ type, rankReward: true })];
    });

  sendCyclicityActivityTakeTaskReward = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityTakeTaskReward, { ...this.activityParams, refId });

  sendCyclicityActivityShopBuy = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityShopBuy, { ...this.activityParams, refId }, (fair, { shopItem }) =>
      updateShopItem(fair, shopItem),
    );

  /**
   * Requests the shop's current goods. With `cost`, the player pays to replace the goods before the shop period ends.
   */
  sendCyclicityActivityShopRefresh = (cost = false) =>
    this.records.send(CmdCode.CyclicityActivityShopRefresh, { ...this.activityParams, cost });

  sendCyclicityActivityTakeInvestmentReward = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityTakeInvestmentReward, { ...this.activityParams, refId });

  sendCyclicityActivityTakeChargeReward = (refId: number) =>
    this.records.send(CmdCode.CyclicityActivityTakeChargeReward, { ...this.activityParams, refId });

  sendCyclicityActivityTreasure = (count: number) =>
    this.records.send(CmdCode.CyclicityActivityTreasure, { ...this.activityParams, count });

  sendCyclicityActivityCollectEnter = () => request(CmdCode.CyclicityActivityCollectEnter, this.activityParams);

  sendCyclicityActivityCollectExchange = (refId: number, count: number) =>
    this.records.send(CmdCode.CyclicityActivityCollectExchange, { ...this.activityParams, refId, count });

  sendCyclicityActivityRedPointUpdate = (type: CyclicityType) =>
    this.records.send(CmdCode.CyclicityActivityRedPointUpdate, { ...this.activityParams, type }, (fair) => {
      fair.redPoint = [...fair.redPoint, { type }];
    });
}

/** The fair's data on the client: activity, design tables and the player's progress. */
export type FairRecord = RecordOf<CyclicityActivityProxy['records']>;

function updateShopItem(fair: Pick<FairRecord, 'shopItem'>, goods: CmdCyclicityActivityShopItem | null): void {
  if (goods) fair.shopItem = fair.shopItem.map((one) => (one.refId === goods.refId ? goods : one));
}
