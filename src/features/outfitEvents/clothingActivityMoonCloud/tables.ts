import { table } from '#data/ref/table';

/** Declares a table with the pieces of an outfit. `value` is the number of points that unlocks a piece. */
const rewards = (name: string) => table(name, 'refId', { refId: 'int', value: 'int', reward: 'reward' });

const quests = (name: string) =>
  table(name, 'refId', {
    refId: 'int',
    days: 'int',
    desc: 'text',
    finishCondition: 'goal',
    targetLocation: 'int>GetAwayRef',
    reward: 'reward',
  });

/**
 * Declares a table with daily packs. `type` 1: free. `type` 2: sold for `cost`. `type` 3: free for players who have
 * gained `chargeVipExp` by payments on the same day.
 */
const packs = (name: string) =>
  table(name, 'giftId', {
    giftId: 'int',
    type: 'int',
    buyLimit: 'int',
    cost: 'reward',
    chargeVipExp: 'int',
    desc: 'text',
    reward: 'reward',
  });

/** Pieces of an outfit that players unlock with points. Using moon dew (an item) brings the points. */
export const tailorRewardRef = rewards('tailorRewardRef');
/** Tasks that reward players with moon dew, the item that brings points in an outfit event. */
export const tailorTaskRef = quests('tailorTaskRef');
/** Daily packs with moon dew, the item that brings points in an outfit event. */
export const tailorGiftRef = packs('tailorGiftRef');

/** Pieces of the outfit in the event in which the player gets points for using koi lamps. */
export const commonClothingActivityRewardRef = rewards('commonClothingActivityRewardRef');
/** Tasks of the outfit event in which the player gets points for using koi lamps. */
export const commonClothingActivityTaskRef = quests('commonClothingActivityTaskRef');
/** Daily packs of the outfit event in which the player gets points for using koi lamps. */
export const commonClothingActivityGiftRef = packs('commonClothingActivityGiftRef');
/** Texts of an outfit event in three rows: name of the points, text before gained points, title of the packs. */
export const commonClothingActivityDescRef = table('commonClothingActivityDescRef', [], { desc: 'text' });
