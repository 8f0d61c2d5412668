import { RankProxy } from '#features/contests/rank/RankProxy';
import { fetchOutfits, rankEntryOf } from '#features/contests/rank/view/ranked';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { RankEntry } from '#kit/cell/RankRow';
import { bindRankPage, type RankingData } from '#kit/view/bindRankPage';
import { CmdRankType } from '#protocol/net';
import { BuildingStarRankDialogUI } from '#ui/buildingStar/BuildingStarRankDialog';
import { ownTheatreRank } from './ownTheatreRank';

const { popularity } = CmdRankType;

/** Popularity ranking, with the saved outfits of each player. */
export class BuildingStarRankDialog extends view(BuildingStarRankDialogUI) {
  /** All rankings of players have the same name in the usage logs. */
  protected override get reportedAs(): string {
    return 'RankDialog';
  }

  protected override onInitUI(): void {
    const { boxClothes, boxFemale } = this.ui;
    bindRankPage(this.ui, [{ label: '', load: loadRanking }]);
    // Hide the figure if the selected player has no saved outfits.
    const { wear } = boxClothes;
    boxClothes.wear = (clothes) => {
      boxFemale.visible = clothes.length > 0;
      wear(clothes);
    };
  }
}

async function loadRanking(): Promise<RankingData> {
  await RankProxy.re.sendRankInfo(popularity);
  return {
    rows: RankProxy.re.rankList(popularity).map((row) => ({
      ...labelPopularity(rankEntryOf(row)),
      honour: row.getDesignation(),
      wardrobe: () => fetchOutfits(row.getPlayerId(), row.getServerId()),
    })),
    own: labelPopularity(ownTheatreRank(RankProxy.re.myRankVO(popularity))),
  };
}

const labelPopularity = (row: RankEntry): RankEntry => ({ ...row, score: `${Language.x71} ${row.score}` });
