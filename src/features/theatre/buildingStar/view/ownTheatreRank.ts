import type { CommonMyRankVO } from '#features/contests/rank/CommonRankVO';
import { ownRankEntry } from '#features/contests/rank/view/ranked';
import type { RankEntry } from '#kit/cell/RankRow';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarLevelRefMgr } from '../BuildingStarRefs';

/** The player's own row in a theatre ranking. `title` is the name of the player's popularity level. */
export function ownTheatreRank(own: CommonMyRankVO | null): RankEntry {
  const { popularityLevel } = BuildingStarProxy.re.buildingStarMainVO;
  const title = BuildingStarLevelRefMgr.it.getBuildingStarLevelRefDictRefById(popularityLevel)?.name;
  return { ...ownRankEntry(own), title };
}
