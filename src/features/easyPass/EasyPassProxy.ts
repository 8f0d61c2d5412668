import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { AppFacade } from '#framework/facade/AppFacade';
import { proxyOf } from '#framework/facade/BaseProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { hear, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { Pages } from '#framework/util/Pages';
import { TimerUtils } from '#framework/util/TimerUtils';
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
import { ActivityRecords } from '../activity/ActivityRecords';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { TaskProxy } from '../task/TaskProxy';
import { easyPassCtrl } from './badges';
import { hasBaseReward, hasPlusReward, type LevelRow } from './EasyPassRules';
import { type ExchangeRow, type Pass, Season, type TaskRow } from './Season';

export const { dynamicEasyPassDaily: DAILY, dynamicEasyPassWeekly: WEEKLY } = CmdTaskType;
const RANK_PAGE = 20;
const NO_LEVELS: readonly number[] = [];

interface Board {
  /** What was said last; the places before it are in the pages. */
  answer: CmdDynamicEasyPassRankListInfoRspMsg | null;
  readonly pages: Pages<CmdRankDataInfo>;
}

/** The season pass: tasks bring levels, levels bring rewards, and more of them to who bought it. */
export class EasyPassProxy extends StateProxy<Board> {
  static override readonly NAME: string = 'EasyPassProxy';

  static get re(): EasyPassProxy {
    return proxyOf(this);
  }

  private readonly seasons: ActivityRecords<Season> = new ActivityRecords({
    type: CmdEnumActivityType.EasyPassActivity,
    make: (activity, before) => new Season(activity, before?.pass),
    ask: () => Promise.all([this.sendDynamicEasyPassInfo(), this.sendDynamicTaskInfoList()]),
    badges: () => easyPassCtrl.path(),
  });

  protected fresh(): Board {
    const pages = new Pages(
      RANK_PAGE,
      (page) => this.askRanks(page),
      () => this.tellRanks(),
    );
    return { answer: null, pages };
  }

  override onRegister(): void {
    hear(CmdCode.DynamicEasyPassExpChangeBc, this, ({ level, exp }) => this.keep({ level, exp }));
    hear(CmdCode.DynamicEasyPassBuyBc, this, ({ activityId, type }) => {
      if (type === CmdEasyPassBuyType.EasyPassAdvancedType && activityId === this.info?.activityId)
        this.keep({ isBought: true });
    });
  }

  override clear(): void {
    super.clear();
    this.seasons.clear();
  }

  // The season

  get info(): DynamicActivityVO | null {
    return this.season?.activity ?? null;
  }

  /** Nothing more can be earned or bought; what was earned can still be had. */
  get isOver(): boolean {
    return (this.info?.endTime ?? 0) <= TimerUtils.serverTime;
  }

  private get season(): Season | undefined {
    return this.seasons.get();
  }

  getTypeRef = (): Season['type'] => this.season?.type;
  getRewardRefs = (): readonly LevelRow[] => this.season?.levels ?? [];
  getRewardRef = (level: number): LevelRow | undefined => this.getRewardRefs().find((row) => row.level === level);
  getMaxLevel = (): number => this.getRewardRefs().length;
  getDailyTaskRefById = (id: number): TaskRow | undefined => this.season?.daily.find(({ refId }) => refId === id);
  getWeeklyTaskRefById = (id: number): TaskRow | undefined => this.season?.weekly.find(({ refId }) => refId === id);
  getExchangeRefs = (): readonly ExchangeRow[] => this.season?.exchanges ?? [];

  // The player's pass

  private get pass(): Pass | undefined {
    return this.season?.pass;
  }

  private keep(news: Partial<Pass>): void {
    const { season } = this;
    if (season) season.pass = { ...season.pass, ...news };
  }

  getLevel = (): number => this.pass?.level ?? 1;
  getExp = (): number => this.pass?.exp ?? 0;
  isBuyPass = (): boolean => this.pass?.isBought ?? false;
  isTakeBaseReward = (level: number): boolean => (this.pass?.taken.base ?? NO_LEVELS).includes(level);
  isTakePlusReward = (level: number): boolean => (this.pass?.taken.plus ?? NO_LEVELS).includes(level);

  /** Whatever her level is. */
  canTakeBaseReward = (row: LevelRow | undefined): boolean =>
    !!row && !!this.pass && hasBaseReward(row, this.pass.taken);
  canTakePlusReward = (row: LevelRow | undefined): boolean =>
    !!row && !!this.pass && hasPlusReward(row, this.pass.taken);

  hasRewardToTake = (): boolean =>
    this.getRewardRefs().some(
      (row) =>
        row.level <= this.getLevel() &&
        (this.canTakeBaseReward(row) || (this.isBuyPass() && this.canTakePlusReward(row))),
    );

  // Tasks

  getActivityTaskInfoList = (type: CmdTaskType) =>
    this.info ? TaskProxy.re.getActivityTaskInfoList(this.info.activityId, type) : [];

  hasTaskRewardToTake = (type: CmdTaskType): boolean =>
    this.getActivityTaskInfoList(type).some(({ state }) => state === TaskState.Achieved);

  sendDynamicTaskInfoList = (types: CmdTaskType[] = [DAILY, WEEKLY]) =>
    this.inSeason((activityId) => TaskProxy.re.sendDynamicTaskInfoList(types, activityId));

  /** Without an id, all of the type that are done. */
  sendDynamicTaskReward = (type: CmdTaskType, taskRefId?: number) =>
    this.inSeason((activityId) => TaskProxy.re.sendDynamicTaskReward(activityId, type, taskRefId));

  // Exchange

  getExchangeInfo = (sort: number) => this.pass?.exchanges.find(({ refId }) => refId === sort);
  exchangesLeft = ({ sort, count }: ExchangeRow): number => count - (this.getExchangeInfo(sort)?.exchangeCount ?? 0);
  canExchange = (): boolean =>
    this.getExchangeRefs().some((row) => this.exchangesLeft(row) > 0 && ItemUtils.isCostEnough(row.cost));

  /** Until she looked; after the last day of play, always: what isn't exchanged is lost. */
  checkShowExchangeRP(): boolean {
    if (!this.info || !this.canExchange()) return false;
    return this.isOver || !UserLocalStore.getIsCheckEasyPassExchange(this.lookKey);
  }

  markExchangeSeen = (): void => UserLocalStore.setIsCheckEasyPassExchange(this.lookKey);

  private get lookKey(): string {
    return `${GlobalData.player.playerId}_${this.info?.activityId}`;
  }

  // Requests

  /** Nothing is asked while there is no season. */
  private inSeason<T>(send: (activityId: string) => Promise<T>): Promise<T | undefined> {
    const { info } = this;
    return info ? send(info.activityId) : Promise.resolve(undefined);
  }

  sendDynamicEasyPassInfo = () =>
    this.inSeason((activityId) =>
      request(CmdCode.DynamicEasyPassInfo, { activityId }, (answer) =>
        this.keep({
          level: answer.level,
          exp: answer.exp,
          isBought: answer.buyAdvancedReward,
          taken: takenOf(answer),
          exchanges: answer.exchangeInfos,
        }),
      ),
    );

  /** Without a level, all that can be taken. */
  sendDynamicEasyPassTakeLevelReward = (level?: number) =>
    this.inSeason((activityId) =>
      request(CmdCode.DynamicEasyPassTakeLevelReward, { activityId, ...(level !== undefined && { level }) }, (answer) =>
        this.keep({ taken: takenOf(answer) }),
      ),
    );

  sendDynamicEasyPassBuyLevel = (addLevel: number) =>
    this.inSeason((activityId) =>
      request(CmdCode.DynamicEasyPassBuyLevel, { activityId, addLevel }, (answer) =>
        this.keep({ level: answer.level, taken: takenOf(answer) }),
      ),
    );

  sendDynamicEasyPassExchange = (sort: number, count = 1) =>
    this.inSeason((activityId) =>
      request(CmdCode.DynamicEasyPassExchange, { activityId, refId: sort, count }, ({ exchangeInfos }) =>
        this.keep({ exchanges: exchangeInfos }),
      ),
    );

  // The board

  getMyRank = (): CmdMyRankDataInfo | null => this.state.answer?.myRank ?? null;
  getRankInfo = (): readonly CmdRankDataInfo[] => this.state.pages.rows;

  /** The first page, or the next one as long as there are more. */
  sendDynamicEasyPassRankListInfo = (reset: boolean): Promise<void> =>
    reset ? this.state.pages.restart() : this.state.pages.more();

  private async askRanks(index: number): Promise<readonly CmdRankDataInfo[]> {
    const { info, state } = this;
    if (!info) return [];
    const { activityId } = info;
    const body = { activityId, index, pageSize: RANK_PAGE };
    state.answer = await SocketMgr.it.send(CmdCode.DynamicEasyPassRankListInfo, body);
    return state.answer.rankInfos;
  }

  /** Once the new page has joined the others. */
  private tellRanks(): void {
    const { answer } = this.state;
    if (answer) AppFacade.it.tell(CmdCode.DynamicEasyPassRankListInfo, answer);
  }
}

const takenOf = (answer: { readonly receivedBaseReward: number[]; readonly receivedAdvancedReward: number[] }) => ({
  base: answer.receivedBaseReward,
  plus: answer.receivedAdvancedReward,
});
