import { KeyedList } from '#framework/util/KeyedList';
import type { CmdBuildingStarSeasonTopInfo, CmdBuildingStarTopImage } from '#protocol/net';
import type { BuildingStarMainVO } from './BuildingStarMainVO';

/** Winners of past seasons, and the outfits in which the theatre's stage shows them. */
export class BuildingStarRankTopHistoryVO {
  /** Season whose winners the player is viewing. */
  season = 0;
  private received: readonly CmdBuildingStarSeasonTopInfo[] = [];
  private readonly seasons = new KeyedList<CmdBuildingStarSeasonTopInfo>(({ season }) => season);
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

  /** Saves the winner of a ranking when a season ends. */
  setTop1Info(rankType: number, winner: CmdBuildingStarTopImage): void {
    this.winners.set(rankType, winner);
  }

  getTop1Info(rankType: number): CmdBuildingStarTopImage | undefined {
    return this.winners.get(rankType);
  }

  /** Saves the outfit that a winner has chosen for the theatre's stage. */
  setClothingRefId(rankType: number, clothingRefIds: number[]): void {
    const { images = [] } = this.seasons.get(this.getCurSeason(this.running.season)) ?? {};
    for (const image of images) if (image.rankType === rankType) image.clothingRefId = clothingRefIds;
  }

  /**
   * Last finished season, whose winners the theatre's stage shows first. `season` is the current season. If the
   * finished season's winners are unknown, returns the last season that the server sent.
   */
  getCurSeason(season: number): number {
    const wanted = this.running.isPlaying ? season - 1 : season;
    return this.seasons.has(wanted) ? wanted : (this.received.at(-1)?.season ?? wanted);
  }
}
