import type { RowOf } from '#data/ref/table';
import { giftOf, ofItsKind } from '#features/activities/activity/RowRules';
import type { tailorGiftRef, tailorRewardRef } from './tables';

/** What client and world agree on about events whose points bring an outfit. */

/** Used while its event goes on, each brings points: its `effectValue`. */
export const KOI_LAMP = 207007;
export const MOON_DEW = 207008;

// Their tables in the words of all activities

export const goalOf = (row: RowOf<typeof tailorRewardRef>) => ({ ...row, goal: row.value });
export const packOf = (pack: RowOf<typeof tailorGiftRef>) => {
  const { chargeVipExp: vipExp, ...row } = ofItsKind(pack);
  return giftOf({ ...row, vipExp });
};
