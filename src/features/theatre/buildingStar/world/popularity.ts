import { definePlayerState } from '#world/kit/defineState';
import { ownedCount } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { popularityLevelAt, ZI_MING } from '../BuildingStarRules';
import { buildingStarLevelRef } from '../tables';

interface PopularityState {
  level: number;
  /** Popularity levels whose reward the player has claimed. */
  readonly taken: number[];
}

const levels = loadRows(buildingStarLevelRef);
/** Number of player levels that a bot needs for each popularity level. */
const LEVELS_PER_POPULARITY = 3;

export const popularityStateOf = definePlayerState<PopularityState>(
  'popularity',
  () => ({ level: 1, taken: [] }),
  ({ isNeighbour, record, id }) => {
    const level = Math.max(1, Math.min(levels.length, Math.floor(record.level / LEVELS_PER_POPULARITY) - (id % 2)));
    return isNeighbour ? { level } : {};
  },
);

/** Popularity points for the ranking. Bots have slightly more points than their popularity level requires. */
export function popularityPointsOf(player: Player): number {
  if (!player.isNeighbour) return ownedCount(player, ZI_MING);
  const { level } = popularityStateOf(player);
  return levels.get(level)!.needCount + (player.id % 50) + 1;
}

/** Whether the player has enough popularity points for a level higher than the claimed one. */
export const canRaisePopularityLevel = (player: Player): boolean =>
  popularityLevelAt(ownedCount(player, ZI_MING)) > popularityStateOf(player).level;
