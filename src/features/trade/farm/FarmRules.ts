import type { RowOf } from '#data/ref/table';
import type { farmUnlockRef } from './tables';

/** What client and world agree on about the farm. */

export type PlotRow = RowOf<typeof farmUnlockRef>;

/** What grows on a plot that is hers. Locked ones have no record. */
export interface FarmLandVO {
  readonly index: number;
  /** 0 for none. */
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

export function mayUnlock({ level, vip }: PlotRow, farmer: Farmer): boolean {
  return (level <= 0 && vip <= 0) || isReached(level, farmer.level) || isReached(vip, farmer.vipLevel);
}

/** Plots are unlocked one after the other: the next one that she may have, or nothing. */
export const nextPlot = (
  rows: readonly PlotRow[],
  farmer: Farmer,
  isHers: (index: number) => boolean,
): PlotRow | undefined =>
  [...rows]
    .sort((a, b) => a.level - b.level || a.vip - b.vip)
    .find((row) => mayUnlock(row, farmer) && !isHers(row.refId));

export type Growth = 'sprout' | 'seedling' | 'tree';

/** By the share of its time that is left. */
export function growthAt(left: number, whole: number): Growth {
  const share = left / whole;
  if (share > 0.7) return 'sprout';
  return share > 0.3 ? 'seedling' : 'tree';
}
