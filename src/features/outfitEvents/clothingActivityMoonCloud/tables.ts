import { table } from '#data/ref/table';

/** Pieces of the outfit. `value` is the number of points that unlocks a piece. */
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

/** Daily packs: `type` 1 is free, 2 is sold for `cost`, 3 is free after payments of `chargeVipExp` on the same day. */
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

export const tailorRewardRef = rewards('tailorRewardRef');
export const tailorTaskRef = quests('tailorTaskRef');
export const tailorGiftRef = packs('tailorGiftRef');

export const commonClothingActivityRewardRef = rewards('commonClothingActivityRewardRef');
export const commonClothingActivityTaskRef = quests('commonClothingActivityTaskRef');
export const commonClothingActivityGiftRef = packs('commonClothingActivityGiftRef');
/** Texts in three rows: name of the points, their name in the tip about new points, and title of the pack view. */
export const commonClothingActivityDescRef = table('commonClothingActivityDescRef', [], { desc: 'text' });
