import { table } from '#data/ref/table';

export const limitRankActivityTypeRef = table(
  'limitRankActivityTypeRef',
  {
    /** Which of the four functions shows the activity. */
    refId: 'int',
    /** What its exchange takes. */
    exchangeItem: 'int>ItemRef',
    bg: 'str@getBgJpg',
    title: 'text',
    desc: 'text',
  },
  'refId',
);

/** What is bought to be used; `refId` is the item. */
export const limitRankActivityShopRef = table(
  'limitRankActivityShopRef',
  {
    refId: 'int>ItemRef',
    price: 'reward',
    amount: 'int',
    /** Of using one: first comes the score. */
    useReward: 'reward',
  },
  'refId',
);

export const limitRankActivityPointsRef = table(
  'limitRankActivityPointsRef',
  { type: 'int', sort: 'int', reward: 'reward', cost: 'reward', count: 'int' },
  'type',
  'sort',
);

export const limitRankActivityRankRef = table(
  'limitRankActivityRankRef',
  {
    /** The best place of the band, and the worst. */
    maxRank: 'int',
    minRank: 'int',
    reward: 'reward',
    /** A title, for the first places. */
    designation: 'reward',
  },
  'maxRank',
);
