import { RPMgr } from '#data/redpoint/RPMgr';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { pollRanking } from '#features/contests/rank/view/pollRanking';
import { rankEntryOf } from '#features/contests/rank/view/ranked';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { BuildingStarMainName as Door } from '#framework/enums/troupe';
import { view } from '#framework/view/view';
import { bindRankPage, type RankingData } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import type { CmdRankType } from '#protocol/net';
import { BuildingStarRankActivityDetailViewUI } from '#ui/buildingStar/BuildingStarRankActivityDetailView';
import { SEASON_RANK_TYPES } from '../BuildingStarProxy';
import { buildingStarCtrl } from '../badges';
import { rankingStyle } from '../boards';
import { ownTheatreRank } from './ownTheatreRank';
import { fetchPlayerClothes } from './showRestingPlayers';

/** Rankings of the theatre season, by total score and by number of finished plays. */
export class BuildingStarRankActivityDetailView extends view(
  BuildingStarRankActivityDetailViewUI,
  eOpenRefId.BuildingStar,
) {
  protected override onInitUI(): void {
    const { ui } = this;
    const badge = (...more: number[]): string =>
      buildingStarCtrl.path(Door.BuildingStar2, RPPath.BUILDING_STAR_ACTIVITY_RANK, ...more);
    RPMgr.setNode(ui.imgRankReward, badge());
    ui.imgRankReward.on('click', this, () =>
      pushView(ui.imgRankReward, 'BuildingStarRankActivityRewardView', SEASON_RANK_TYPES[ui.listTitle.selectedIndex]!),
    );
    const reload = bindRankPage(
      ui,
      SEASON_RANK_TYPES.map((board, i) => ({
        label: rankingStyle(board).label,
        badge: badge(i),
        load: () => loadRanking(board),
      })),
    );
    pollRanking(ui, reload);
  }
}

async function loadRanking(board: CmdRankType): Promise<RankingData> {
  await RankProxy.re.sendRankInfo(board);
  return {
    rows: RankProxy.re
      .rankList(board)
      .map((row) => ({ ...rankEntryOf(row), clothes: () => fetchPlayerClothes(row.getPlayerId()) })),
    own: ownTheatreRank(RankProxy.re.myRankVO(board)),
  };
}
