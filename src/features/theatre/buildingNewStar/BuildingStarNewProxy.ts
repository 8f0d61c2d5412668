import type { ContestVerdict } from '#features/wardrobe/dress/runContest';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import {
  CmdBuildingStarNewPlayerInfo,
  type CmdBuildingStarNewPlayVO,
  type CmdBuildingStarNewRankPlayer,
  CmdEnumActivityType,
} from '#protocol/net';
import { BuildingNewStarMainVO } from './BuildingNewStarMainVO';
import { BuildingStarNewPlayVO } from './BuildingStarNewPlayVO';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /**
     * Sent when the ranking by heat (points from audition matches) has loaded, and at midnight. Has no payload: read
     * the ranking from the proxy.
     */
    [CmdCode.BuildingStarNewHeatRankInfo]: undefined;
    /** Sent once when the last scene of the week's play ends. */
    [NotifyName.BuildingStarNewPlayCompleted]: undefined;
  }
}

/**
 * Ranking by heat (points from audition matches) in one season. `players[0]` has rank 1. Ranks that no player has are
 * undefined.
 */
interface HeatRanking {
  readonly players: readonly (CmdBuildingStarNewRankPlayer | undefined)[];
  readonly own: CmdBuildingStarNewRankPlayer | null;
}

interface NewStar {
  readonly main: BuildingNewStarMainVO;
  /** The player's progress in the week's play; null until the server has sent it. */
  play: BuildingStarNewPlayVO | null;
  readonly ranks: Map<number, HeatRanking>;
  costume: readonly number[];
}

/** Requests and client state for the theatre's weekly auditions, and for the play that the winners perform. */
export class BuildingStarNewProxy extends StateProxy<NewStar> {
  static override readonly NAME: string = 'BuildingStarNewProxy';
  declare static readonly re: BuildingStarNewProxy;

  protected fresh(): NewStar {
    return { main: new BuildingNewStarMainVO(), play: null, ranks: new Map(), costume: [] };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.BuildingStarNewInfoBc, this, (news) => this.state.main.setBuildingStarNewInfoBC(news));
    // Another player has overtaken this one: refresh the ranking.
    handleBroadcast(CmdCode.BuildingStarNewHeatRankDownBc, this, () => void this.sendBuildingStarNewHeatRankInfo());
    AppFacade.it.listen(this, {
      [DynamicActivityNames.ACTIVITY_ALL_REFRESH]: () => this.state.main.updateRefs(),
      [DynamicActivityNames.ACTIVITY_ADD_UPDATE]: ({ activityType }) => {
        if (activityType !== CmdEnumActivityType.BuildingStarNew) return;
        this.state.main.updateRefs();
        // The first response contained no season if the theatre was still locked at login: request the data again.
        if (!this.state.main.getSeason()) void this.sendBuildingStarNewInfo();
      },
    });
  }

  /** Reloads the play at midnight: roles are awarded on Friday, and a new week begins on Monday. */
  override async dealOClock(): Promise<void> {
    await this.sendBuildingStarNewPlayInfo();
    AppFacade.it.tell(CmdCode.BuildingStarNewHeatRankInfo);
  }

  get getBuildingNewStarMainVO(): BuildingNewStarMainVO {
    return this.state.main;
  }
  get getBuildingStarNewPlayVO(): BuildingStarNewPlayVO | null {
    return this.state.play;
  }

  /** Clothes that the player wore in the play's most recent contest. */
  get costume(): readonly number[] {
    return this.state.costume;
  }

  private get season(): number {
    return this.state.main.getSeason();
  }

  getCmdBuildingStarNewRankPlayers = (season = this.season): HeatRanking['players'] =>
    this.state.ranks.get(season)?.players ?? [];
  getCmdBuildingStarNewRankPlayer = (rank: number, season = this.season): CmdBuildingStarNewRankPlayer | undefined =>
    this.getCmdBuildingStarNewRankPlayers(season)[rank - 1];
  /** The player's entry in a season's audition ranking; null until that ranking was requested. */
  getMyRank = (season = this.season): CmdBuildingStarNewRankPlayer | null => this.state.ranks.get(season)?.own ?? null;

  // Auditions

  sendBuildingStarNewInfo = () =>
    request(CmdCode.BuildingStarNewInfo, null, (answer) => this.state.main.setBuildingStarNewInfo(answer));

  sendBuildingStarNewHeatRankInfo = (season = this.season) =>
    request(CmdCode.BuildingStarNewHeatRankInfo, { season }, (answer) => {
      const players: CmdBuildingStarNewRankPlayer[] = [];
      for (const player of answer.players) players[player.rank - 1] = player;
      this.state.ranks.set(answer.season, { players, own: answer.myInfos });
    });

  getCmdBuildingStarNewPlayerInfo = (clothingRefIds: number[], partners: number[], rankReward: boolean) =>
    new CmdBuildingStarNewPlayerInfo({ clothingRefIds, partners, rankReward });

  sendBuildingStarNewLineUpSave = (clothingRefIds: number[], partners: number[], rankReward: boolean) =>
    request(
      CmdCode.BuildingStarNewLineUpSave,
      { playerInfo: this.getCmdBuildingStarNewPlayerInfo(clothingRefIds, partners, rankReward) },
      (answer) => this.state.main.setBuildingStarNewLineUpSave(answer),
    );

  /** Plays an audition match, then refreshes the audition ranking. */
  async sendBuildingStarNewPKMatch(): Promise<void> {
    await request(CmdCode.BuildingStarNewPkMatch);
    void this.sendBuildingStarNewHeatRankInfo();
  }

  sendBuildingStarNewBattleReport = () => request(CmdCode.BuildingStarNewBattleReport);
  sendBuildingStarNewViewReportTarget = (uniqueId: number | bigint) =>
    request(CmdCode.BuildingStarNewViewReportTarget, { uniqueId });
  sendBuildingStarNewViewRankPlayer = (playerId: number) =>
    request(CmdCode.BuildingStarNewViewRankPlayer, { playerId });

  sendBuildingStarNewGainRankReward = () =>
    request(CmdCode.BuildingStarNewGainRankReward, null, ({ playerInfo }) => {
      this.state.main.rankReward = playerInfo?.rankReward ?? false;
      this.state.main.canRankReward = false;
    });

  sendBuildingStarNewRankTopHistory = (season = 0) =>
    request(CmdCode.BuildingStarNewRankTopHistory, season ? { season } : {});

  // The week's play

  private updatePlay = ({ play }: { readonly play: CmdBuildingStarNewPlayVO | null }): void => {
    this.state.play ??= new BuildingStarNewPlayVO(this.state.main);
    this.state.play.setData(play);
  };

  sendBuildingStarNewPlayInfo = () =>
    request(CmdCode.BuildingStarNewPlayInfo, null, (answer) => {
      this.state.play = null;
      this.updatePlay(answer);
    });

  sendBuildingStarNewPlayStart = (stageId: number) =>
    request(CmdCode.BuildingStarNewPlayStart, { stageId }, this.updatePlay);

  /** Sends the answer that the player chose in an act's story. Without `chooseId`, reports that the story has ended. */
  sendBuildingStarNewPlayProcess = (chooseId = 0) =>
    request(CmdCode.BuildingStarNewPlayProcess, chooseId ? { chooseId } : {}, (answer) => {
      const wasOver = this.state.play?.end;
      this.updatePlay(answer);
      if (!wasOver && this.state.play?.end) AppFacade.it.tell(NotifyName.BuildingStarNewPlayCompleted);
    });

  /** Sends the outfit for the contest of the current act and returns the jury's verdict. */
  async sendBuildingStarNewPlayBattle(clothingRefId: number[]): Promise<ContestVerdict | null> {
    const { clothesStageRefId: stage, info } = await request(
      CmdCode.BuildingStarNewPlayBattle,
      { clothingRefId },
      this.updatePlay,
    );
    this.state.costume = clothingRefId;
    return info && { stage, info };
  }

  sendBuildingStarNewPlayScoreReward = (rewardId: number) =>
    request(CmdCode.BuildingStarNewPlayScoreReward, { rewardId }, this.updatePlay);
}
