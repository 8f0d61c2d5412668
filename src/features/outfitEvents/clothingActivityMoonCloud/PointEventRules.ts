import type { RowOf } from '#data/ref/table';
import { clearUnusedPrices, normalizeGift } from '#features/activities/activity/RowRules';
import type { tailorGiftRef, tailorRewardRef } from './tables';

/** Rules of the outfit events with points, used by the client and the local server. */

/**
 * Items that bring points when the player uses them. They can only be used while their event runs. `effectValue` of the
 * item is the number of points.
 */
export const KOI_LAMP = 207007;
export const MOON_DEW = 207008;

// Functions that convert rows of the events' tables to the column names that all activities share

export const toPointGoal = (row: RowOf<typeof tailorRewardRef>) => ({ ...row, goal: row.value });
export const toPointPack = (pack: RowOf<typeof tailorGiftRef>) => {
  const { chargeVipExp: vipExp, ...row } = clearUnusedPrices(pack);
  return normalizeGift({ ...row, vipExp });
};
