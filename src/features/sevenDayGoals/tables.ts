import { table } from '#data/ref/table';

/** Its day, and its tab on that day. */
const place = { days: 'int', type: 'int', typeName: 'text' } as const;

export const sevenDayGoalTaskRef = table(
  'sevenDayGoalTaskRef',
  {
    sevenDayGoalTaskRefId: 'int',
    ...place,
    desc: 'text',
    finishCondition: 'json',
    reward: 'reward',
    targetLocation: 'int>GetAwayRef',
  },
  'sevenDayGoalTaskRefId',
);

export const sevenDayGoalShopRef = table(
  'sevenDayGoalShopRef',
  {
    sevenDayGoalShopRefId: 'int',
    ...place,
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
