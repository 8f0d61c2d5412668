import { Keyed } from '#framework/util/Keyed';
import type { CmdBuildingStarSeasonTopInfo, CmdBuildingStarTopImage } from '#protocol/net';
import type { BuildingStarMainVO } from './BuildingStarMainVO';

/** Who won each season, and in what she stands on the stage. */
export class BuildingStarRankTopHistoryVO {
  /** The one that is looked at. */
  season = 0;
  private received: readonly CmdBuildingStarSeasonTopInfo[] = [];
  private readonly seasons = new Keyed<CmdBuildingStarSeasonTopInfo>(({ season }) => season);
  private readonly winners = new Map<number, CmdBuildingStarTopImage>();

  constructor(private readonly running: BuildingStarMainVO) {}

  setCmdBuildingStarRankTopSeasonInfo(seasons: readonly CmdBuildingStarSeasonTopInfo[]): void {
    this.received = seasons;
    this.seasons.patch(seasons);
  }

  getSeasonInfos(): CmdBuildingStarSeasonTopInfo[] {
    return this.seasons.all;
  }

  getBuildingStarRankTopSeasonInfo(season: number): CmdBuildingStarSeasonTopInfo | undefined {
    return this.seasons.get(season);
  }

  /** Of the season that has just ended, by board. */
  setTop1Info(rankType: number, winner: CmdBuildingStarTopImage): void {
    this.winners.set(rankType, winner);
  }

  getTop1Info(rankType: number): CmdBuildingStarTopImage | undefined {
    return this.winners.get(rankType);
  }

  /** The winner of a board has chosen what she stands there in: that of the season that the stage shows at present. */
  setClothingRefId(rankType: number, clothingRefIds: number[]): void {
    const { images = [] } = this.seasons.get(this.getCurSeason(this.running.season)) ?? {};
    for (const image of images) if (image.rankType === rankType) image.clothingRefId = clothingRefIds;
  }

  /** Whom the stage shows: while a season runs, those who won the one before. */
  getCurSeason(season: number): number {
    const wanted = this.running.isPlaying ? season - 1 : season;
    return this.seasons.has(wanted) ? wanted : (this.received.at(-1)?.season ?? wanted);
  }
}
