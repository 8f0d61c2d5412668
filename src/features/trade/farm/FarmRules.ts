import type { RowOf } from '#data/ref/table';
import type { farmUnlockRef } from './tables';

/** Row of the plot table: conditions and price for unlocking a plot. */
export type PlotRow = RowOf<typeof farmUnlockRef>;

/** An unlocked plot and the plant on it. */
export interface FarmLandVO {
  readonly index: number;
  /** Item id of the seed; 0 if the plot is empty. */
  readonly seedRefId: number;
  readonly harvestTime: number;
}

interface Farmer {
  readonly level: number;
  readonly vipLevel: number;
}

export const isGrowing = ({ seedRefId, harvestTime }: FarmLandVO, now: number): boolean =>
  seedRefId > 0 && harvestTime > now;
export const isRipe = ({ seedRefId, harvestTime }: FarmLandVO, now: number): boolean =>
  seedRefId > 0 && harvestTime <= now;

const isReached = (needed: number, own: number): boolean => needed > 0 && needed <= own;

/** Whether the player's level or VIP level is high enough for a plot: one of them is enough. */
export function canUnlockPlot({ level, vip }: PlotRow, farmer: Farmer): boolean {
  return (level <= 0 && vip <= 0) || isReached(level, farmer.level) || isReached(vip, farmer.vipLevel);
}

/** Finds the locked plot with the lowest required level among those whose conditions the player meets. */
export const findNextPlot = (
  rows: readonly PlotRow[],
  farmer: Farmer,
  isHers: (index: number) => boolean,
): PlotRow | undefined =>
  [...rows]
    .sort((a, b) => a.level - b.level || a.vip - b.vip)
    .find((row) => canUnlockPlot(row, farmer) && !isHers(row.refId));

export type GrowthStage = 'sprout' | 'seedling' | 'tree';

/** Growth stage of a plant. `left` is the remaining growing time and `whole` the complete one, in the same unit. */
export function growthStage(left: number, whole: number): GrowthStage {
  const share = left / whole;
  if (share > 0.7) return 'sprout';
  return share > 0.3 ? 'seedling' : 'tree';
}
