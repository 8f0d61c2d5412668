import { PlayerProxy } from '#data/player/PlayerProxy';
import { CommonMyRankVO, CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import type { ContestVerdict } from '#features/wardrobe/dress/runContest';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import type { Answer } from '#framework/net/SocketMgr';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { CmdCode } from '#protocol/codes';
import {
  type CmdBuildingStarAuditionResultBC,
  type CmdBuildingStarCastEndBC,
  type CmdBuildingStarCastVO,
  CmdRankType,
} from '#protocol/net';
import { BuildingStarAuditionVO } from './BuildingStarAuditionVO';
import { BuildingStarMainVO } from './BuildingStarMainVO';
import { BuildingStarRankTopHistoryVO } from './BuildingStarRankTopHistoryVO';
import { seasonAuditions } from './BuildingStarRules';
import { BuildingStarTangquanVO } from './BuildingStarTangquanVO';
import { BuildingStarTaskVO } from './BuildingStarTaskVO';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Raised when a ranking of the theatre season has loaded. The payload is the `CmdRankType` of the ranking. */
    [NotifyName.BUILDING_STAR_RANK_SHOW]: number;
  }
}

const { buildingStarFinishCount, buildingStarScore, popularity } = CmdRankType;
/** Rankings of a theatre season: by score, and by number of finished plays. */
export const SEASON_RANK_TYPES: readonly CmdRankType[] = [buildingStarScore, buildingStarFinishCount];

interface Troupe {
  readonly main: BuildingStarMainVO;
  readonly audition: BuildingStarAuditionVO;
  readonly tasks: BuildingStarTaskVO;
  readonly history: BuildingStarRankTopHistoryVO;
  readonly rest: BuildingStarTangquanVO;
  rankList: readonly CommonRankVO[];
  myRankVO: CommonMyRankVO | null;
  /** `offer`: role that the player was offered. `castEnd`: result of a finished play. Both are removed once shown. */
  offer: CmdBuildingStarAuditionResultBC | null;
  castEnd: CmdBuildingStarCastEndBC | null;
  /** Clothes that the player wore last, in an audition or in the contest of an act. */
  costume: readonly number[];
}

/** Client state of the theatre troupe: season, auditions, contracts, tasks, popularity and rest breaks. */
export class BuildingStarProxy extends StateProxy<Troupe> {
  static override readonly NAME: string = 'BuildingStarProxy';
  declare static readonly re: BuildingStarProxy;

  protected fresh(): Troupe {
    const main = new BuildingStarMainVO();
    return {
      main,
      audition: new BuildingStarAuditionVO(),
      tasks: new BuildingStarTaskVO(),
      history: new BuildingStarRankTopHistoryVO(main),
      rest: new BuildingStarTangquanVO(),
      rankList: [],
      myRankVO: null,
      offer: null,
      castEnd: null,
      costume: [],
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.BuildingStarAuditionResultBc, this, (result) => {
      this.state.offer = result;
    });
    handleBroadcast(CmdCode.BuildingStarCastEndBc, this, (end) => {
      this.state.castEnd = end;
    });
    handleBroadcast(CmdCode.BuildingStarTaskChangeBc, this, ({ task }) =>
      this.state.tasks.setCmdBuildingStarTask(task),
    );
    handleBroadcast(CmdCode.BuildingStarSeasonTaskChangeBc, this, ({ seasonTaskProgress, seasonTaskState }) =>
      Object.assign(this.state.main, { seasonTaskProgress, seasonTaskState }),
    );
    handleBroadcast(CmdCode.BuildingStarRestInviteBc, this, ({ playerId }) => this.state.rest.addReceives(playerId));
    handleBroadcast(CmdCode.BuildingStarRestInviteResultBc, this, ({ coopPlayer, playerId }) => {
      this.state.rest.setCoopPlayer(coopPlayer);
      this.state.rest.removeInvites(playerId);
    });
    handleBroadcast(CmdCode.BuildingStarGlobalInfoChangeBc, this, ({ globalInfo }) => {
      this.state.main.setGlobalInfo(globalInfo);
      // A new season resets the stamina purchases, the contract and the tasks: reload them.
      void this.sendBuildingStarInfo();
      void this.sendBuildingStarTaskInfoReq();
    });
    handleBroadcast(CmdCode.BuildingStarRankEndBc, this, ({ images }) => {
      for (const image of images) this.state.history.setTop1Info(image.rankType, image);
    });
    AppFacade.it.listen(this, {
      [CmdCode.RankInfo]: ({ type }) => {
        if (SEASON_RANK_TYPES.includes(type)) AppFacade.it.eventAll(NotifyName.BUILDING_STAR_RANK_SHOW, type);
      },
      // An audition may have begun or ended: reload `startAuditionIds`, which determine the next audition.
      [NotifyName.BUILDING_STAR_TIME_END_UPDATE]: () => void retryRequest(this.sendBuildingStarInfo),
    });
  }

  /** Called at midnight. Reloads today's companion and the invitations to rest, which are valid for one day. */
  override async dealOClock(): Promise<void> {
    if (OpenMgr.checkOpenId(eOpenRefId.BuildingStar)) await this.sendBuildingStarRestInfoReq();
  }

  get buildingStarMainVO(): BuildingStarMainVO {
    return this.state.main;
  }
  get buildingStarAuditionVO(): BuildingStarAuditionVO {
    return this.state.audition;
  }
  get buildingStarTaskVO(): BuildingStarTaskVO {
    return this.state.tasks;
  }
  get buildingStarRankTopHistoryVO(): BuildingStarRankTopHistoryVO {
    return this.state.history;
  }
  get buildingStarTangquanVO(): BuildingStarTangquanVO {
    return this.state.rest;
  }

  /** Candidates for a theatre role, best first. Loaded by the last `sendBuildingStarAuditionRank`. */
  get rankList(): readonly CommonRankVO[] {
    return this.state.rankList;
  }
  get myRankVO(): CommonMyRankVO | null {
    return this.state.myRankVO;
  }

  /** The player's rank in the season by number of finished plays. `myTotalRankVO` is the rank by total score. */
  get myKillRankVO(): CommonMyRankVO | null {
    return RankProxy.re.myRankVO(buildingStarFinishCount);
  }
  get myTotalRankVO(): CommonMyRankVO | null {
    return RankProxy.re.myRankVO(buildingStarScore);
  }

  /** Server time at which the player last opened the offer of stamina ("tili"); 0 = never. */
  get updateTiliTime(): number {
    return Number(PlayerProxy.re.getTempData(TEMP_DATA_KEY.BUILDING_STAR_DAY_RED)) || 0;
  }

  /** Theatre role for which the player has a contract now. */
  get cast(): CmdBuildingStarCastVO | undefined {
    const { audition } = this.state;
    return audition.getBuildingStarCastAuditionInfo(audition.nowSignAuditionId);
  }

  get costume(): readonly number[] {
    return this.state.costume;
  }

  /** Returns the role offer that the player hasn't seen yet, and removes the offer from the state. */
  takeOffer(): CmdBuildingStarAuditionResultBC | null {
    const { offer } = this.state;
    this.state.offer = null;
    return offer;
  }

  /** Returns the result of a finished play once. Then reloads the contract and the ranks, which have changed. */
  takeCastEnd(): CmdBuildingStarCastEndBC | null {
    const { castEnd } = this.state;
    if (!castEnd) return null;
    this.state.castEnd = null;
    void retryRequest(this.sendBuildingStarInfo);
    void this.sendBuildingStarRankTopHistoryReq();
    this.askPlaces();
    return castEnd;
  }

  /** Loads both season rankings, which contain the player's ranks ("places"). */
  askPlaces(): void {
    for (const board of SEASON_RANK_TYPES) void RankProxy.re.sendRankInfo(board);
  }

  // Season

  sendBuildingStarInfo = () =>
    request(CmdCode.BuildingStarInfo, null, (answer) => {
      this.state.main.setBuildingStarInfo(answer);
      this.state.audition.setNowSignAuditionId(answer.nowSignAuditionId);
      this.updateActivityTime();
    });

  /** Schedules an event for the start and end of the season and of each audition. */
  updateActivityTime(): void {
    const { openTime, endTime, closeTime } = this.state.main;
    const windows = seasonAuditions(openTime).flatMap(({ start, end }) => [start, end + 1]);
    for (const moment of [openTime, endTime, closeTime + 1, ...windows])
      ExpireTimerProxy.re.add(moment, { name: NotifyName.BUILDING_STAR_TIME_END_UPDATE });
  }

  sendBuildingStarRankTopHistoryReq = (season = -1) =>
    request(CmdCode.BuildingStarRankTopHistory, { season }, ({ seasonInfos }) =>
      this.state.history.setCmdBuildingStarRankTopSeasonInfo(seasonInfos),
    );

  sendBuildingStarChangeRankTopImageReq = (rankType: number, clothingRefId: number[]) =>
    request(CmdCode.BuildingStarChangeRankTopImage, { rankType, clothingRefId }, (answer) =>
      this.state.history.setClothingRefId(answer.rankType, answer.clothingRefId),
    );

  sendBuildingStarRankRewardReq = (rankType: number) =>
    request(
      CmdCode.BuildingStarRankReward,
      { rankType },
      ({ rankInfo }) => rankInfo && this.state.main.setCmdBuildingStarCastRankInfo(rankInfo),
    );

  sendBuildingStarSeasonTaskRewardyReq = () =>
    request(CmdCode.BuildingStarSeasonTaskReward, null, ({ seasonTaskState }) => {
      this.state.main.seasonTaskState = seasonTaskState;
    });

  // Auditions

  sendBuildingStarAuditionInfo = (auditionId: number) =>
    request(
      CmdCode.BuildingStarAuditionInfo,
      { auditionId },
      ({ auditionInfo }) => auditionInfo && this.state.audition.setBuildingStarInfo(auditionInfo),
    );

  sendBuildingStarAuditionStart = (auditionId: number, difficultyRefId: number, clothingRefId: number[]) =>
    request(
      CmdCode.BuildingStarAuditionStart,
      { auditionId, difficultyRefId, clothingRefId },
      ({ auditionInfo, castInfo }) => {
        this.state.costume = clothingRefId;
        if (auditionInfo) this.state.audition.setBuildingStarInfo(auditionInfo);
        this.state.audition.setBuildingStarCastSign(castInfo);
      },
    );

  sendBuildingStarAuditionRank = (auditionId: number, difficultyRefId: number) =>
    request(CmdCode.BuildingStarAuditionRank, { auditionId, difficultyRefId }, ({ rankInfos, myRank }) => {
      this.state.rankList = rankInfos.map((info, index) => new CommonRankVO(info, popularity, index + 1));
      this.state.myRankVO = myRank && new CommonMyRankVO(myRank, popularity);
    });

  // Contracts and acts

  private updateContract = ({
    castInfo,
    nowSignAuditionId,
  }: Answer<typeof CmdCode.BuildingStarCastSign | typeof CmdCode.BuildingStarCastGiveUp>): void => {
    this.state.audition.setBuildingStarCastSign(castInfo);
    this.state.audition.setNowSignAuditionId(nowSignAuditionId);
  };
  private updateCast = ({ castInfo }: { readonly castInfo: CmdBuildingStarCastVO | null }): void =>
    this.state.audition.setBuildingStarCastSign(castInfo);

  sendBuildingStarCastInfo = () =>
    request(CmdCode.BuildingStarCastInfo, null, (answer) => this.state.audition.setBuildingStarCastInfo(answer));

  sendBuildingStarCastSignReq = (auditionId: number) =>
    request(CmdCode.BuildingStarCastSign, { auditionId }, this.updateContract);
  sendBuildingStarCastGiveUpReq = (auditionId: number) =>
    request(CmdCode.BuildingStarCastGiveUp, { auditionId }, this.updateContract);

  sendBuildingStarCastStartReq = (auditionId: number, stageId: number) =>
    request(CmdCode.BuildingStarCastStart, { auditionId, stageId }, this.updateCast);

  /** Sends the answer that the player chose in an act's story. Without an answer, reports that the story has ended. */
  sendBuildingStarCastProcessReq = (auditionId: number, chooseId = 0) =>
    request(CmdCode.BuildingStarCastProcess, { auditionId, ...(chooseId && { chooseId }) }, this.updateCast);

  /** Sends the outfit for the contest of the current act and returns the jury's verdict. */
  async sendBuildingStarCastBattleReq(auditionId: number, clothingRefId: number[]): Promise<ContestVerdict | null> {
    this.state.costume = clothingRefId;
    const { clothesStageRefId: stage, info } = await request(
      CmdCode.BuildingStarCastBattle,
      { auditionId, clothingRefId },
      this.updateCast,
    );
    return info && { stage, info };
  }

  // Tasks and popularity

  sendBuildingStarTaskInfoReq = () =>
    request(CmdCode.BuildingStarTaskInfo, null, ({ tasks }) => this.state.tasks.setCmdBuildingStarTasks(tasks));

  sendBuildingStarTaskRewardReq = (refId: number) =>
    request(CmdCode.BuildingStarTaskReward, { refId }, ({ task }) => this.state.tasks.setCmdBuildingStarTask(task));

  sendBuildingStarLevelUpReq = () =>
    request(CmdCode.BuildingStarLevelUp, null, ({ popularityLevel }) => {
      this.state.main.popularityLevel = popularityLevel;
    });

  sendBuildingStarLevelRewardReq = (levelRewardRefId: number) =>
    request(CmdCode.BuildingStarLevelReward, { levelRewardRefId }, ({ levelRewardRefIds }) => {
      this.state.main.levelRewardRefIds = levelRewardRefIds;
    });

  // Rest breaks and stamina

  sendBuildingStarRestInfoReq = () =>
    request(CmdCode.BuildingStarRestInfo, null, (answer) => this.state.rest.setBuildingStarRestInfoRsp(answer));

  sendBuildingStarRestReq = (refId: number) => request(CmdCode.BuildingStarRest, { refId });

  sendBuildingStarRestInviteReq = (playerId: number) =>
    request(CmdCode.BuildingStarRestInvite, { playerId }, () => this.state.rest.addInvites(playerId));
  sendBuildingStarRestInviteRevokeReq = (playerId: number) =>
    request(CmdCode.BuildingStarRestInviteRevoke, { playerId }, () => this.state.rest.removeInvites(playerId));

  sendBuildingStarRestDealWithInviteReq = (playerId: number) =>
    request(CmdCode.BuildingStarRestDealWithInvite, { playerId }, ({ coopPlayer }) => {
      this.state.rest.setCoopPlayer(coopPlayer);
      this.state.rest.removeReceives(playerId);
    });

  sendBuildingStarBuyVitReq = () =>
    request(CmdCode.BuildingStarBuyVit, null, ({ buyVitTimes }) => {
      this.state.main.buyVitTimes = buyVitTimes;
    });

  /** Saves when the player opened the offer of stamina ("tili"). Hides the offer's red dot for today. */
  setTiliRed = (time: string): Promise<unknown> =>
    PlayerProxy.re.sendPlayerSaveTempData(TEMP_DATA_KEY.BUILDING_STAR_DAY_RED, time);
}
