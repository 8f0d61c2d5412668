import { table } from '#data/ref/table';
import { dayTasks } from '#kit/activity/dayTasks';

export const sevenDayGoalTaskRef = dayTasks('sevenDayGoalTaskRef');

export const sevenDayGoalShopRef = table(
  'sevenDayGoalShopRef',
  {
    sevenDayGoalShopRefId: 'int',
    days: 'int',
    type: 'int',
    typeName: 'text',
    name: 'text',
    canPayCount: 'int',
    reward: 'reward',
    originalPrice: 'reward',
    realPrice: 'reward',
  },
  'sevenDayGoalShopRefId',
);

/** What opens at so many points. */
export const sevenDayActiveRewardRef = table(
  'sevenDayActiveRewardRef',
  { refId: 'int', needActive: 'reward', reward: 'reward' },
  'refId',
);
