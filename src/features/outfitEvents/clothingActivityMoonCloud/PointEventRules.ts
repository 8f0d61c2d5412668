import type { RowOf } from '#data/ref/table';
import { normalizeGift, withoutUnusedConditions } from '#features/activities/activity/RowRules';
import type { tailorGiftRef, tailorRewardRef } from './tables';

/** Id of the koi lamp, the item that brings points in the event of `CommonClothingActivityProxy`. */
export const KOI_LAMP = 207007;
/** Id of moon dew, the item that brings points in the event of `ClothingActivityMoonCloudProxy`. */
export const MOON_DEW = 207008;

/** Adds the number of points that unlocks a piece of the outfit as `goal`, the column name of all activities. */
export const toPointGoal = (row: RowOf<typeof tailorRewardRef>) => ({ ...row, goal: row.value });
/** Converts the row of a daily pack to the column names that all activities share. */
export const toPointPack = (pack: RowOf<typeof tailorGiftRef>) => {
  const { chargeVipExp: vipExp, ...row } = withoutUnusedConditions(pack);
  return normalizeGift({ ...row, vipExp });
};
