import { Language } from '#framework/Language';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import {
  type CmdBuildingStarGlobalInfo,
  type CmdBuildingStarInfoRspMsg,
  type CmdBuildingStarPlayerRankInfo,
  TaskState,
} from '#protocol/net';
import { BuildingStarAuditionRefMgr, BuildingStarRankRewardRefMgr } from './BuildingStarRefs';
import { openAuditionAt, seasonAuditions } from './BuildingStarRules';

export enum SeasonState {
  running = 1,
  notOpen = 2,
  over = 3,
}

/** Client state of the theatre troupe's season: its dates, and the player's popularity, tasks and ranks. */
export class BuildingStarMainVO {
  globalInfo: CmdBuildingStarGlobalInfo | null = null;
  popularityLevel = 1;
  /** Number of stamina purchases in this season. */
  buyVitTimes = 0;
  seasonTaskProgress = 0;
  seasonTaskState: TaskState = TaskState.UnAccepted;
  /** Ids of the auditions that have begun in this season. */
  startAuditionIds: readonly number[] = [];
  /** Popularity levels whose reward the player has claimed. */
  levelRewardRefIds: readonly number[] = [];
  private readonly places = new KeyedList<CmdBuildingStarPlayerRankInfo>(({ rankType }) => rankType);

  setGlobalInfo(info: CmdBuildingStarGlobalInfo | null): void {
    this.globalInfo = info;
  }

  setBuildingStarInfo(answer: CmdBuildingStarInfoRspMsg): void {
    this.setGlobalInfo(answer.globalInfo);
    this.popularityLevel = answer.popularityLevel;
    this.buyVitTimes = answer.buyVitTimes;
    this.seasonTaskProgress = answer.seasonTaskProgress;
    this.seasonTaskState = answer.seasonTaskState;
    this.startAuditionIds = answer.startAuditionIds;
    this.levelRewardRefIds = answer.levelRewardRefIds;
    this.places.patch(answer.playerRankInfo);
  }

  get season(): number {
    return this.globalInfo?.season ?? 1;
  }
  get openTime(): number {
    return longToNumber(this.globalInfo?.openTime);
  }
  get startTime(): number {
    return longToNumber(this.globalInfo?.startTime);
  }
  get endTime(): number {
    return longToNumber(this.globalInfo?.endTime);
  }
  get closeTime(): number {
    return longToNumber(this.globalInfo?.closeTime);
  }

  openGlobalState(): SeasonState {
    const now = TimerUtils.serverTime;
    if (!this.globalInfo || now > this.endTime) return SeasonState.over;
    return now < this.openTime ? SeasonState.notOpen : SeasonState.running;
  }

  /** Returns a text, not a boolean: the tip for the season's current phase. Empty if no season is known. */
  isRewardTime(): string {
    const now = TimerUtils.serverTime;
    if (!this.globalInfo) return '';
    if (now > this.closeTime) return Language.x112;
    return now >= this.endTime ? Language.x121 : Language.x122;
  }

  /** True until the season ends, even before it opens. False if no season is known. */
  get isPlaying(): boolean {
    return this.isRewardTime() === Language.x122;
  }

  /** Whether the season is over and players can claim the rewards for their ranks. */
  get isRewarding(): boolean {
    return this.isRewardTime() === Language.x121;
  }

  /** Id of the open audition; -1 if none is open; undefined if no season is known. */
  getAuditionTwoId(): number | undefined {
    if (!this.globalInfo) return undefined;
    return openAuditionAt(this.openTime, TimerUtils.serverTime)?.refId ?? -1;
  }

  /** Id of the open audition, otherwise of the next or the last one. undefined if no season is known. */
  getAuditionId(): number | undefined {
    const now = this.getAuditionTwoId();
    if (now !== -1) return now;
    const all = BuildingStarAuditionRefMgr.it.getBuildingStarAuditionRefs();
    const next = this.startAuditionIds.length;
    return (all[next] ?? all[next - 1] ?? all.at(-1))?.refId;
  }

  /** `isOn`: an audition is open and ends at the time `at`. Otherwise, the next audition starts at that time. */
  auditionTurn(): { readonly isOn: boolean; readonly at: number } | undefined {
    const isOn = this.getAuditionTwoId() !== -1;
    const window = seasonAuditions(this.openTime).find(({ refId }) => refId === this.getAuditionId());
    return window && { isOn, at: isOn ? window.end : window.start };
  }

  // The player's ranks in the season

  getCmdBuildingStarCastRankInfo(rankType: number): CmdBuildingStarPlayerRankInfo | undefined {
    return this.places.get(rankType);
  }

  setCmdBuildingStarCastRankInfo(info: CmdBuildingStarPlayerRankInfo): void {
    this.places.patch([info]);
  }

  /** Whether the player's rank in a ranking of the last season earns a reward. */
  isRankReward(rankType: number): boolean {
    return BuildingStarRankRewardRefMgr.it.isRank(rankType, this.places.get(rankType)?.rank ?? 0);
  }
}
