import { RPMgr } from '#data/redpoint/RPMgr';
import { pollRanking } from '#features/contests/rank/view/pollRanking';
import { createOwnEntry } from '#features/contests/rank/view/ranked';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { bindRankPage, type RankingData } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import { BuildingNewStarAuditionRankUI } from '#ui/buildingNewStar/BuildingNewStarAuditionRank';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { BuildingStarNewRankRefMgr } from '../BuildingStarNewRefs';
import { buildingNewStarCtrl } from '../badges';
import type { HeatRankRow } from './item/BuildingNewStarAuditionRankItem';
import { loadLineUpClothes } from './showOtherLineUp';
import { newStarSchedule } from './weekDays';

/** Rankings of this week's and last week's auditions. Vacant ranks show the points that their role requires. */
export class BuildingNewStarAuditionRank extends view(BuildingNewStarAuditionRankUI, eOpenRefId.BuildingStar) {
  protected override onInitUI(): void {
    const { imgAwardRank, timeLine } = this.ui;
    const { getBuildingNewStarMainVO: week } = BuildingStarNewProxy.re;
    const { BuildingStarNew_Drama: DRAMA, BuildingStarNew_Rank: RANK } = RPPath;
    RPMgr.setNode(imgAwardRank, buildingNewStarCtrl.path(DRAMA, RANK, 'imgAwardRank'));
    imgAwardRank.clickHandler = () => pushView(imgAwardRank, 'BuildingNewStarRankRewardView');
    const loadThis = (): Promise<RankingData> => {
      timeLine.untilOver(newStarSchedule().audition.end);
      return loadRanking(week.getSeason());
    };
    const reload = bindRankPage(this.ui, [
      { label: Language.thisNewStar, load: loadThis },
      {
        label: Language.lastNewStar,
        load: () => loadRanking(week.getSeason() - 1),
        closed: week.getSeason() > 1 ? '' : Language.fc22,
      },
    ]);
    pollRanking(this.ui, reload);
  }
}

async function loadRanking(season: number): Promise<RankingData> {
  const { re } = BuildingStarNewProxy;
  await re.sendBuildingStarNewHeatRankInfo(season);
  const mine = re.getMyRank(season);
  const rank = mine?.rank ?? 0;
  // Find the role by difficulty, not by rank: a role also requires enough heat (points from audition matches).
  const role = BuildingStarNewRankRefMgr.it.getDifficultyRef(mine?.difficulty ?? 0);
  const places = Array.from({ length: BuildingStarNewRankRefMgr.it.getRankTotalNum() }, (_, i) => i + 1);
  return {
    rows: places.map((place) => rankRow(place, season)),
    own: { ...createOwnEntry(rank, mine?.score ?? 0), title: role?.name ?? (rank > 0 ? Language.x183 : Language.m250) },
  };
}

function rankRow(place: number, season: number): HeatRankRow {
  const { re } = BuildingStarNewProxy;
  const role = BuildingStarNewRankRefMgr.it.getRef(place);
  const player = re.getCmdBuildingStarNewRankPlayer(place, season);
  const difficulty = role?.difficulty ?? 0;
  if (!player) return { place, difficulty, name: Language.zz54, personality: [], score: role?.heat ?? 0 };
  const { playerId, playerName: name, playerPersonality: personality, serverId } = player;
  return {
    place,
    difficulty,
    playerId,
    serverId,
    name,
    personality,
    score: longToNumber(player.score),
    clothes: () => loadLineUpClothes(playerId),
  };
}
