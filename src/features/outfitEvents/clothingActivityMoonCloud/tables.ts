import { table } from '#data/ref/table';

/** What so many points bring. */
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

/** What each day gives (`type` 1), sells for `cost` (2), or gives who paid `chargeVipExp` on it (3). */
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
/** What its points are called, what is told when there are more, and the title of its packs. */
export const commonClothingActivityDescRef = table('commonClothingActivityDescRef', [], { desc: 'text' });
