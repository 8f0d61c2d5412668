import { ItemUtils } from '#data/item/ItemUtils';
import { sortRows } from '#data/ref/rows';
import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { SocketMgr } from '#framework/net/SocketMgr';
import { PagedList } from '#framework/util/PagedList';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { CmdCode } from '#protocol/codes';
import {
  type CmdDynamicEasyPassRankListInfoRspMsg,
  CmdEasyPassBuyType,
  CmdEnumActivityType,
  type CmdMyRankDataInfo,
  type CmdRankDataInfo,
  CmdTaskType,
  TaskState,
} from '#protocol/net';
import { easyPassCtrl } from './badges';
import { hasUnclaimedAdvancedReward, hasUnclaimedBaseReward, type PassLevelRow } from './EasyPassRules';
import { type PassExchangeRow, PassSeason, type PassTaskRow } from './PassSeason';
import {
  easyPassDailyTaskRef,
  easyPassExchangeRef,
  easyPassLevelRewardRef,
  easyPassTypeRef,
  easyPassWeeklyTaskRef,
} from './tables';

export const { dynamicEasyPassDaily: DAILY, dynamicEasyPassWeekly: WEEKLY } = CmdTaskType;
const RANK_PAGE = 20;

interface RankingState {
  /** Latest response to a ranking request, with the player's own rank. The ranking's rows are collected in `pages`. */
  answer: CmdDynamicEasyPassRankListInfoRspMsg | null;
  readonly pages: PagedList<CmdRankDataInfo>;
}

/** State of the season pass: tasks give experience, levels give rewards, and a paid pass gives more rewards. */
export class EasyPassProxy extends StateProxy<RankingState> {
  static override readonly NAME: string = 'EasyPassProxy';
  declare static readonly re: EasyPassProxy;

  private readonly seasons = createActivityRecords({
    type: CmdEnumActivityType.EasyPassActivity,
    tables: {
      types: easyPassTypeRef,
      levels: easyPassLevelRewardRef,
      exchanges: easyPassExchangeRef,
      daily: easyPassDailyTaskRef,
      weekly: easyPassWeeklyTaskRef,
    },
    known: () => new PassSeason(),
    ask: () => Promise.all([this.sendDynamicEasyPassInfo(), this.sendDynamicTaskInfoList()]),
    badges: () => easyPassCtrl.path(),
  });

  protected fresh(): RankingState {
    const pages = new PagedList(
      RANK_PAGE,
      (page) => this.requestRanks(page),
      () => this.notifyRanks(),
    );
    return { answer: null, pages };
  }

  override onRegister(): void {
    this.seasons.hear(CmdCode.DynamicEasyPassExpChangeBc);
    this.seasons.hear(CmdCode.DynamicEasyPassBuyBc, (season, { activityId, type }) => {
      if (type === CmdEasyPassBuyType.EasyPassAdvancedType && activityId === season.activity.activityId)
        season.buyAdvancedReward = true;
    });
  }

  override clear(): void {
    super.clear();
    this.seasons.clear();
  }

  get info(): DynamicActivityVO | null {
    return this.season?.activity ?? null;
  }

  /** Whether the play phase has ended. Earned rewards can still be claimed, and tokens exchanged. */
  get isOver(): boolean {
    return this.info?.isOver ?? true;
  }

  private get season(): PassSeason | undefined {
    return this.seasons.get();
  }

  getTypeRef = () => sortRows(this.season?.types ?? [])[0];
  getRewardRefs = (): PassLevelRow[] => sortRows(this.season?.levels ?? [], 'level');
  getRewardRef = (level: number): PassLevelRow | undefined => this.season?.levels.find((row) => row.level === level);
  getMaxLevel = (): number => this.season?.levels.length ?? 0;
  getDailyTaskRefById = (id: number): PassTaskRow | undefined => this.season?.daily.find(({ refId }) => refId === id);
  getWeeklyTaskRefById = (id: number): PassTaskRow | undefined => this.season?.weekly.find(({ refId }) => refId === id);
  getExchangeRefs = (): PassExchangeRow[] => sortRows(this.season?.exchanges ?? [], 'sort');

  getLevel = (): number => this.season?.level ?? 1;
  getExp = (): number => this.season?.exp ?? 0;
  isBuyPass = (): boolean => this.season?.buyAdvancedReward ?? false;
  isTakeBaseReward = (level: number): boolean => !!this.season?.receivedBaseReward.includes(level);
  isTakePlusReward = (level: number): boolean => !!this.season?.receivedAdvancedReward.includes(level);

  /**
   * Whether the level has a basic reward that the player hasn't claimed. Doesn't check whether the player has reached
   * the level.
   */
  canTakeBaseReward = (row: PassLevelRow | undefined): boolean =>
    !!row && !!this.season && hasUnclaimedBaseReward(row, this.season.taken);
  canTakePlusReward = (row: PassLevelRow | undefined): boolean =>
    !!row && !!this.season && hasUnclaimedAdvancedReward(row, this.season.taken);

  hasRewardToTake = (): boolean =>
    this.getRewardRefs().some(
      (row) =>
        row.level <= this.getLevel() &&
        (this.canTakeBaseReward(row) || (this.isBuyPass() && this.canTakePlusReward(row))),
    );

  getActivityTaskInfoList = (type: CmdTaskType) =>
    this.info ? TaskProxy.re.getActivityTaskInfoList(this.info.activityId, type) : [];

  hasTaskRewardToTake = (type: CmdTaskType): boolean =>
    this.getActivityTaskInfoList(type).some(({ state }) => state === TaskState.Achieved);

  sendDynamicTaskInfoList = (types: CmdTaskType[] = [DAILY, WEEKLY]) =>
    this.sendInSeason((activityId) => TaskProxy.re.sendDynamicTaskInfoList(types, activityId));

  /** Claims the reward of a task. Without an id, claims the rewards of all completed tasks of the type. */
  sendDynamicTaskReward = (type: CmdTaskType, taskRefId?: number) =>
    this.sendInSeason((activityId) => TaskProxy.re.sendDynamicTaskReward(activityId, type, taskRefId));

  exchangesLeft = ({ sort, count }: PassExchangeRow): number => count - (this.season?.exchangeInfos.of(sort) ?? 0);
  canExchange = (): boolean =>
    this.getExchangeRefs().some((row) => this.exchangesLeft(row) > 0 && ItemUtils.isCostEnough(row.cost));

  /**
   * Whether the exchange tab has a badge: the player can afford an exchange and hasn't opened the tab yet. After the
   * play phase, opening the tab doesn't hide the badge, because unused tokens will be lost.
   */
  checkShowExchangeRP(): boolean {
    if (!this.info || !this.canExchange()) return false;
    return this.isOver || !UserLocalStore.getIsCheckEasyPassExchange(this.info.activityId);
  }

  markExchangeSeen = (): void => void (this.info && UserLocalStore.setIsCheckEasyPassExchange(this.info.activityId));

  /** Calls `send` with the activity id of the current season. Sends nothing if no season is running. */
  private sendInSeason<T>(send: (activityId: string) => Promise<T>): Promise<T | undefined> {
    const { info } = this;
    return info ? send(info.activityId) : Promise.resolve(undefined);
  }

  sendDynamicEasyPassInfo = (): Promise<unknown> =>
    this.sendInSeason((activityId) => this.seasons.fetch(CmdCode.DynamicEasyPassInfo, { activityId }));

  /** Claims the rewards of a level. Without a level, claims all available rewards. */
  sendDynamicEasyPassTakeLevelReward = (level?: number) =>
    this.sendInSeason((activityId) =>
      this.seasons.send(CmdCode.DynamicEasyPassTakeLevelReward, {
        activityId,
        ...(level !== undefined && { level }),
      }),
    );

  sendDynamicEasyPassBuyLevel = (addLevel: number) =>
    this.sendInSeason((activityId) => this.seasons.send(CmdCode.DynamicEasyPassBuyLevel, { activityId, addLevel }));

  sendDynamicEasyPassExchange = (sort: number, count = 1) =>
    this.sendInSeason((activityId) =>
      this.seasons.send(CmdCode.DynamicEasyPassExchange, { activityId, refId: sort, count }),
    );

  getMyRank = (): CmdMyRankDataInfo | null => this.state.answer?.myRank ?? null;
  getRankInfo = (): readonly CmdRankDataInfo[] => this.state.pages.rows;

  /** Loads the next page of the ranking, or the first page if `reset` is true. */
  sendDynamicEasyPassRankListInfo = (reset: boolean): Promise<void> =>
    reset ? this.state.pages.restart() : this.state.pages.more();

  private async requestRanks(index: number): Promise<readonly CmdRankDataInfo[]> {
    const { info, state } = this;
    if (!info) return [];
    const { activityId } = info;
    const body = { activityId, index, pageSize: RANK_PAGE };
    state.answer = await SocketMgr.it.send(CmdCode.DynamicEasyPassRankListInfo, body);
    return state.answer.rankInfos;
  }

  /** Notifies the views after more ranks have been loaded. */
  private notifyRanks(): void {
    const { answer } = this.state;
    if (answer) AppFacade.it.tell(CmdCode.DynamicEasyPassRankListInfo, answer);
  }
}
