import { definePlayerState } from '#world/kit/defineState';
import { ownedCount } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { levelFor, ZI_MING } from '../BuildingStarRules';
import { buildingStarLevelRef } from '../tables';

interface Fame {
  level: number;
  /** Levels whose reward she took. */
  readonly taken: number[];
}

const levels = loadRows(buildingStarLevelRef);
/** Neighbours became known as they rose. */
const RISE = 3;

export const fameOf = definePlayerState<Fame>(
  'popularity',
  () => ({ level: 1, taken: [] }),
  ({ isNeighbour, record, id }) => {
    const level = Math.max(1, Math.min(levels.length, Math.floor(record.level / RISE) - (id % 2)));
    return isNeighbour ? { level } : {};
  },
);

/** What boards compare: a neighbour has a little more than her level takes. */
export function popularityOf(player: Player): number {
  if (!player.isNeighbour) return ownedCount(player, ZI_MING);
  const { level } = fameOf(player);
  return levels.get(level)!.needCount + (player.id % 50) + 1;
}

export const canRise = (player: Player): boolean => levelFor(ownedCount(player, ZI_MING)) > fameOf(player).level;
