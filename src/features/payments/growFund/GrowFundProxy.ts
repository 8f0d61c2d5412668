import { GlobalData } from '#data/player/GlobalData';
import { sortRows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { ActivityRecords } from '#features/activities/activity/ActivityRecords';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { BargainProxy } from '#features/story/bargain/BargainProxy';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { type CmdDynamicGrowFundInfo, CmdEnumActivityType } from '#protocol/net';
import { growFundCtrl } from './badges';
import { GrowFundItemVO } from './GrowFundItemVO';
import { fundRowState, isFundPageFinished, parseOpenCondition, unlockedFundPages } from './GrowFundRules';
import { growFundTaskRef, growFundTypeRef } from './tables';

/** Design table row with the price and the conditions of one growth fund page. */
export type GrowFundTypeRef = RowOf<typeof growFundTypeRef>;
export type GrowFundTaskRef = RowOf<typeof growFundTaskRef>;
type Infos = KeyedList<CmdDynamicGrowFundInfo, string>;

export interface FundPage {
  readonly activityId: string;
  readonly row: GrowFundTypeRef;
  readonly tasks: readonly GrowFundTaskRef[];
}

const OPEN_CONDITIONS: Readonly<Record<string, (target: number) => boolean>> = {
  targetLevel: (target) => GlobalData.player.level >= target,
  passThisChapter: (target) => MainlineProxy.re.getCurrentChapterId() > target,
  passBargainStage: (target) => BargainProxy.re.getLevelList().length >= target,
};

/** Growth funds: players buy a page of a fund and get rewards for its goals. Each page is a separate activity. */
export class GrowFundProxy extends StateProxy<Infos> {
  static override readonly NAME: string = 'GrowFundProxy';
  declare static readonly re: GrowFundProxy;

  protected fresh(): Infos {
    return new KeyedList(({ activityId }) => activityId);
  }

  private readonly pages: ActivityRecords<FundPage> = new ActivityRecords({
    type: CmdEnumActivityType.GrowFundActivity,
    make(activity) {
      const row = readActivityRows(activity, growFundTypeRef).at(-1);
      if (!row) throw new Error('growFundTypeRef is empty');
      return { activityId: activity.activityId, row, tasks: readActivityRows(activity, growFundTaskRef) };
    },
    ask: (activityId) => this.sendDynamicGrowFundInfo(activityId),
    badges: (activityId) => growFundCtrl.path(...this.badgeOf(activityId)),
  });

  override onRegister(): void {
    handleBroadcast(CmdCode.DynamicGrowFundBuyBc, this, ({ info }) => this.updateInfo(info));
    handleBroadcast(CmdCode.DynamicGrowFundProgressUpdateBc, this, ({ infos }) => this.state.patch(infos));
  }

  override clear(): void {
    super.clear();
    this.pages.clear();
  }

  getInfoIds = (): string[] => this.pages.ids;
  getTypeRefById = (activityId: string): GrowFundTypeRef | undefined => this.page(activityId)?.row;
  getTaskRefs = (activityId: string): readonly GrowFundTaskRef[] => this.page(activityId)?.tasks ?? [];
  getFundInfo = (activityId: string): CmdDynamicGrowFundInfo | undefined => this.state.get(activityId);

  private page = (activityId: string): FundPage | undefined => this.pages.get(activityId);

  /** Last parts of a fund page's badge path: the fund type and the page number. */
  badgeOf(activityId: string): number[] {
    const row = this.getTypeRefById(activityId);
    return row ? [row.type, row.page] : [];
  }

  /** Pages of a fund, sorted by page number. */
  private pagesOf = (fundType: number): FundPage[] =>
    this.pages.all.filter(({ row }) => row.type === fundType).sort((a, b) => a.row.page - b.row.page);

  getFundInfos = (fundType: number): CmdDynamicGrowFundInfo[] =>
    this.pagesOf(fundType).flatMap(({ activityId }) => this.getFundInfo(activityId) ?? []);

  private isOpen({ row }: FundPage): boolean {
    const { type, target } = parseOpenCondition(row);
    return (OPEN_CONDITIONS[type]?.(target) ?? true) && row.openCondition1 <= TimerUtils.distanceOpenServiceDay();
  }

  private isFinished({ activityId, tasks }: FundPage): boolean {
    const info = this.getFundInfo(activityId);
    return info !== undefined && isFundPageFinished(info, tasks);
  }

  /** Types of the open growth funds, in tab order. Funds whose rewards are all claimed are left out by default. */
  getTypes(unfinished = true): number[] {
    const shown = this.pages.all.filter((page) => this.isOpen(page) && !(unfinished && this.isFinished(page)));
    const sortOf = (fundType: number): number => this.pages.all.find(({ row }) => row.type === fundType)?.row.sort ?? 0;
    return [...new Set(shown.map(({ row }) => row.type))].sort((a, b) => sortOf(a) - sortOf(b));
  }

  /** Activity ids of a fund's unlocked pages: all finished pages, and the next one. */
  getActivityIdsByType(fundType: number): string[] {
    const open = this.pagesOf(fundType).filter((page) => this.isOpen(page));
    return unlockedFundPages(open, (page) => this.isFinished(page)).map(({ activityId }) => activityId);
  }

  /** Goals of a fund page, with the state of their rewards. Empty until the server has sent the player's progress. */
  getPageListData(activityId: string): GrowFundItemVO[] {
    const [page, info] = [this.page(activityId), this.getFundInfo(activityId)];
    if (!page || !info) return [];
    const fund = { ...info, progress: longToNumber(info.progress) };
    return sortRows(page.tasks).map(
      (task) =>
        new GrowFundItemVO(page, task, fundRowState(fund, task, page.row.rewardType), fund.progress >= task.count),
    );
  }

  /** Whether each fund page has a reward to claim. The keys consist of fund type and page number: `{ "1.2": true }`. */
  get calls(): Record<string, boolean> {
    const pages = this.getTypes(false).flatMap((fundType) => {
      const offered = this.getActivityIdsByType(fundType);
      return this.pagesOf(fundType).map(({ activityId }) => {
        const hasReward = this.getPageListData(activityId).some(({ canReceive }) => canReceive);
        return [this.badgeOf(activityId).join('.'), hasReward && offered.includes(activityId)] as const;
      });
    });
    return Object.fromEntries(pages);
  }

  private updateInfo(info: CmdDynamicGrowFundInfo | null): void {
    if (info) this.state.patch([info]);
  }

  sendDynamicGrowFundInfo = (activityId: string) =>
    request(CmdCode.DynamicGrowFundInfo, { activityId }, ({ info }) => this.updateInfo(info));

  sendDynamicGrowFundBuy = (activityId: string, refId: number) =>
    request(CmdCode.DynamicGrowFundBuy, { activityId, refId }, ({ info }) => this.updateInfo(info));

  /** Claims the rewards for reaching a goal. If the player hasn't bought the page, only the free reward is granted. */
  sendDynamicGrowFundReward = (activityId: string, refId: number) =>
    request(CmdCode.DynamicGrowFundReward, { activityId, refId }, (answer) => {
      const info = this.getFundInfo(activityId);
      info?.freeReceivedId.push(answer.refId);
      if (!answer.free) info?.receivedId.push(answer.refId);
    });

  sendDynamicGrowFundOnceReward = (activityId: string, growRefId: number) =>
    request(CmdCode.DynamicGrowFundOnceReward, { activityId, growRefId }, ({ receivedId, freeReceivedId }) => {
      Object.assign(this.getFundInfo(activityId) ?? {}, { receivedId, freeReceivedId });
    });
}
