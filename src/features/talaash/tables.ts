import { table } from '#data/ref/table';

/** What the cards of a round bring, one each. */
export const petActivityRewardRef = table(
  'petActivityRewardRef',
  { refId: 'int', round: 'int', reward: 'reward' },
  'refId',
);

/** For a row of the board whose four cards are open. */
export const petActivityRowRewardRef = table(
  'petActivityRowRewardRef',
  { row: 'int', round: 'int', reward: 'reward' },
  'row',
  'round',
);

/** For a column whose five cards are open. */
export const petActivityColRewardRef = table(
  'petActivityColRewardRef',
  { col: 'int', round: 'int', reward: 'reward' },
  'col',
  'round',
);

export const petActivityTaskRewardRef = table(
  'petActivityTaskRewardRef',
  {
    refId: 'int',
    /** The day of the activity on which it opens. */
    days: 'int',
    desc: 'text',
    finishCondition: 'json',
    targetLocation: 'str>GetAwayRef',
    reward: 'reward',
  },
  'refId',
);

export const petActivityGiftRewardRef = table(
  'petActivityGiftRewardRef',
  {
    giftId: 'int',
    /** 1 free, 2 for things, 3 for what she paid today. */
    type: 'int',
    desc: 'text',
    /** So many a day; 0 is no limit. */
    buyLimit: 'int',
    cost: 'reward',
    chargeVipExp: 'int',
    reward: 'reward',
  },
  'giftId',
);
