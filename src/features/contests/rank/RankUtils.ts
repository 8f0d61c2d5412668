import type { RowOf } from '#data/ref/table';
import { ArenaUtils } from '#features/contests/arena/ArenaUtils';
import { Language } from '#framework/Language';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdRankType } from '#protocol/net';
import { RankSortRefMgr, RankWorshipCountRefMgr } from './RankRefs';
import { ERankClassifyType } from './RankRules';
import type { rankSortRef, rankWorshipCountRef } from './tables';

const { arena, clothingCount, makeMoney, petPower, popularity, power, soulmateIntimacy, vehicleScore } = CmdRankType;

/** The arena has no end; further down nobody counts places. */
const LAST_OF_ARENA = 2000;

/** What a board counts. */
function unitOf(kind: number): string {
  if (kind === power || kind === vehicleScore || kind === petPower) return Language.p411;
  if (kind === clothingCount) return Language.p636;
  if (kind === soulmateIntimacy) return Language.p637;
  if (kind === popularity) return Language.x103;
  const isOfShops = RankSortRefMgr.it.getRankSortRefById(kind)?.type === ERankClassifyType.Industry;
  return isOfShops ? Language.m26 : '';
}

/** Which boards a screen shows, and how. */
export const RankUtils = {
  /** Those of a kind in their order, without one that has a screen of its own. */
  getRnkSort(group = ERankClassifyType.None, except = 0): RowOf<typeof rankSortRef>[] {
    return RankSortRefMgr.it
      .getAllRefs()
      .filter(({ type, refId }) => type === group && refId !== except)
      .sort((a, b) => a.sort - b.sort);
  },

  getRankIdsByType: (group = ERankClassifyType.None): number[] =>
    RankSortRefMgr.it.getAllRefs().flatMap(({ refId, type }) => (type === group ? refId : [])),

  /** Where a board stands among them; nowhere when it is none of them. */
  getTypeIndex(kind: number, group?: ERankClassifyType, except?: number): number | undefined {
    const index = RankUtils.getRnkSort(group, except).findIndex(({ refId }) => refId === kind);
    return index < 0 ? undefined : index;
  },

  /** What whoever leads it may say to those who pay their respects. */
  getCountRef: (kind: number): RowOf<typeof rankWorshipCountRef> | undefined =>
    pickRandom(RankWorshipCountRefMgr.it.getRefsOfBoard(kind)),

  /** 0 for who isn't on it. */
  placeOn: (kind: number, rank: number): number => (rank < 0 || (kind === arena && rank > LAST_OF_ARENA) ? 0 : rank),

  /** A score with what it counts. The arena has none: there it is the gallery in which somebody stands. */
  getRankShowScore(kind: number, score: string, rank: number): string {
    if (kind === makeMoney) return `${score}${Language.b30}`;
    if (kind !== arena) return `${unitOf(kind)}${score}`;
    const place = ArenaUtils.layerNumber(rank);
    return place ? `${place.ref.buildingName}-${place.layer}${Language.p219}` : Language.zz94;
  },
};
