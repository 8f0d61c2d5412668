import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import type { RowOf } from '#data/ref/table';
import type { ActivityRecords } from '#features/activities/activity/ActivityRecords';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { filterByGroup, findActiveContestConfig, findRankBand } from '#features/contests/rankContest/ContestRules';
import { RankStageRewardProxy } from '#features/contests/rankContest/RankStageRewardProxy';
import { DynamicActivityState } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { gameHooks } from '#framework/hooks';
import { CmdCode } from '#protocol/codes';
import type { BoardKind, ContestRewardRow, ContestViews, KfContest } from './contest';
import type { kfRankActivityGiftRef, kfRankActivityRef } from './tables';

const { kfChallengeRank } = eOpenRefId;

/** Base class of two proxies: one for cross-server contests between players, one for those between guilds. */
export abstract class KfContestProxy extends RecordsProxy {
  abstract override readonly records: ActivityRecords<KfContest>;
  abstract readonly views: ContestViews;
  /** Tab labels for a contest's two rankings (see `BoardKind`): `board` for a ranking, `reward` for its rewards. */
  abstract readonly names: Readonly<Record<BoardKind, { board(): string; reward(): string }>>;
  /** Names of the badges on the reward tabs of the two rankings. Used by `getRPPathTab`. */
  protected abstract readonly steps: Readonly<Record<BoardKind, string>>;

  override onRegister(): void {
    AppFacade.it.listen(this, {
      [DynamicActivityNames.ACTIVITY_REWARDING]: (types) => {
        if (types.includes(this.records.type)) this.askAll();
      },
      [CmdCode.FuncOpenBc]: (opened) => {
        if (opened.includes(kfChallengeRank)) this.askAll();
      },
      [CmdCode.DynamicRankActivityBc]: ({ activityId }) => {
        if (this.records.ids.includes(activityId)) void this.askAbout(activityId);
      },
    });
  }

  /** Fetches both rankings of a contest: players and servers, or guilds and members of the player's guild. */
  abstract sendRankListInfo(activityId: string): Promise<unknown>;
  /** Fetches which rank rewards the player has claimed. */
  abstract sendRankActivityInfo(activityId: string): Promise<unknown>;
  abstract sendRankActivityRankReward(activityId: string, kind: BoardKind): Promise<unknown>;
  abstract sendRankActivityGiftList(activityId: string): Promise<unknown>;
  abstract sendRankActivityGiftBuy(activityId: string, giftId: number, count: number): Promise<unknown>;

  protected askAll(): void {
    for (const activityId of this.records.ids) this.records.ask(activityId);
  }

  /** Fetches a contest's rankings and claimed rewards, which determine the contest's badges. */
  protected async askAbout(activityId: string): Promise<void> {
    if (gameHooks.functionClosed(kfChallengeRank)) return;
    await this.sendRankListInfo(activityId);
    await this.sendRankActivityInfo(activityId);
    if (this.records.get(activityId)?.stages.length) await RankStageRewardProxy.re.sendRankStageInfo(activityId);
  }

  getActivityRef = ({ faces }: KfContest): RowOf<typeof kfRankActivityRef> | undefined => faces[0];

  getRewardRef({ configs, otherRewards, rewards }: KfContest, kind: BoardKind): readonly ContestRewardRow[] {
    const config = findActiveContestConfig(configs);
    return kind === 1
      ? filterByGroup(rewards, config?.rewardGroup)
      : filterByGroup(otherRewards, config?.serverRewardGroup);
  }

  getGiftRef = ({ configs, gifts }: KfContest): readonly RowOf<typeof kfRankActivityGiftRef>[] =>
    filterByGroup(gifts, findActiveContestConfig(configs)?.giftGroup);

  canGetGift = ({ paid }: KfContest, kind: BoardKind): boolean => !paid[kind];

  isInRank = (contest: KfContest, kind: BoardKind): boolean =>
    findRankBand(this.getRewardRef(contest, kind), contest.boards[kind].place) !== undefined;

  /** Whether the contest is over and its rank rewards can be claimed. */
  isPaying = ({ activity }: KfContest): boolean =>
    DynamicActivityProxy.re.getActivityState(activity).state === DynamicActivityState.rewarding;

  isActivityHasGift = (contest: KfContest, kind: BoardKind): boolean =>
    this.isPaying(contest) && this.isInRank(contest, kind) && this.canGetGift(contest, kind);

  hasStageReward({ activity, score, stages }: KfContest): boolean {
    const taken = RankStageRewardProxy.re.getIds(activity.activityId);
    return !!taken && stages.some(({ refId, process }) => !taken.includes(refId) && score >= process);
  }

  getRPPathListItem = (activityId: string): string => RPPathMgr.p2(RPPathMgr.prePath(kfChallengeRank), activityId);
  getRPPathRankStage = (activityId: string): string => RPPathMgr.p2(this.getRPPathListItem(activityId), 'RankStage');
  getRPPathGift = (activityId: string): string => RPPathMgr.p2(this.getRPPathListItem(activityId), 'Gift');
  getRPPathTab = (activityId: string, kind: BoardKind): string =>
    RPPathMgr.p2(this.getRPPathGift(activityId), this.steps[kind]);
}
