import type { CommonMyRankVO } from '#features/contests/rank/CommonRankVO';
import { ownRanked } from '#features/contests/rank/view/ranked';
import type { Ranked } from '#kit/cell/RankRow';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarLevelRefMgr } from '../BuildingStarRefs';

/** Her own place on a board of the theatre, where everybody is called by how popular she is. */
export function ownFame(own: CommonMyRankVO | null): Ranked {
  const { popularityLevel } = BuildingStarProxy.re.buildingStarMainVO;
  const title = BuildingStarLevelRefMgr.it.getBuildingStarLevelRefDictRefById(popularityLevel)?.name;
  return { ...ownRanked(own), title };
}
