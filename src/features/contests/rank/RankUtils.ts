import type { RowOf } from '#data/ref/table';
import { ArenaUtils } from '#features/contests/arena/ArenaUtils';
import { Language } from '#framework/Language';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdRankType } from '#protocol/net';
import { RankSortRefMgr, RankWorshipCountRefMgr } from './RankRefs';
import { ERankClassifyType } from './RankRules';
import type { rankSortRef, rankWorshipCountRef } from './tables';

const { arena, clothingCount, makeMoney, petPower, popularity, power, soulmateIntimacy, vehicleScore } = CmdRankType;

/** Last rank that the arena ranking shows. Players with a higher number appear as unranked. */
const MAX_ARENA_RANK = 2000;

/** Returns the label in front of a ranking's scores, or an empty text if there is none. */
function scoreLabel(kind: number): string {
  if (kind === power || kind === vehicleScore || kind === petPower) return Language.p411;
  if (kind === clothingCount) return Language.p636;
  if (kind === soulmateIntimacy) return Language.p637;
  if (kind === popularity) return Language.x103;
  const isOfShops = RankSortRefMgr.it.getRankSortRefById(kind)?.type === ERankClassifyType.Industry;
  return isOfShops ? Language.m26 : '';
}

/** Lists the rankings of a view, and formats their ranks and scores. */
export const RankUtils = {
  /** Returns the rankings of a group in the order of their tabs, without the ranking `except`. */
  getRnkSort(group = ERankClassifyType.None, except = 0): RowOf<typeof rankSortRef>[] {
    return RankSortRefMgr.it
      .getAllRefs()
      .filter(({ type, refId }) => type === group && refId !== except)
      .sort((a, b) => a.sort - b.sort);
  },

  getRankIdsByType: (group = ERankClassifyType.None): number[] =>
    RankSortRefMgr.it.getAllRefs().flatMap(({ refId, type }) => (type === group ? refId : [])),

  /** Tab index of ranking `kind` within a group. Undefined if the group doesn't contain the ranking. */
  getTypeIndex(kind: number, group?: ERankClassifyType, except?: number): number | undefined {
    const index = RankUtils.getRnkSort(group, except).findIndex(({ refId }) => refId === kind);
    return index < 0 ? undefined : index;
  },

  /** Returns a random reply of a ranking's leader, shown after the player has said thanks. */
  getCountRef: (kind: number): RowOf<typeof rankWorshipCountRef> | undefined =>
    pickRandom(RankWorshipCountRefMgr.it.getRefsOfBoard(kind)),

  /** Returns the rank to show. Negative ranks, and arena ranks above `MAX_ARENA_RANK`, become 0 (unranked). */
  placeOn: (kind: number, rank: number): number => (rank < 0 || (kind === arena && rank > MAX_ARENA_RANK) ? 0 : rank),

  /** Formats a score with its label. The arena has no scores: its ranking shows each rank's gallery and seat. */
  getRankShowScore(kind: number, score: string, rank: number): string {
    if (kind === makeMoney) return `${score}${Language.b30}`;
    if (kind !== arena) return `${scoreLabel(kind)}${score}`;
    const place = ArenaUtils.layerNumber(rank);
    return place ? `${place.ref.buildingName}-${place.layer}${Language.p219}` : Language.zz94;
  },
};
