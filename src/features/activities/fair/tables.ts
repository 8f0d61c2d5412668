import { table } from '#data/ref/table';

/** Pages of the fair, in the order of `CyclicityType`. */
export const cyclicityActivityTypeRef = table('cyclicityActivityTypeRef', [], {
  /** Label of the page's tab. */
  desc: 'text',
  /** 0 hides the page. */
  open: 'int',
  bg: 'str@getPageBg',
});

/** Sign-in rewards, by number of login days. */
export const cyclicityActivityLoginRef = table('cyclicityActivityLoginRef', 'days', {
  days: 'int',
  desc: 'text',
  reward: 'reward',
});

/** Rewards that the player gets for a certain number of lottery draws, in addition to the prizes. */
export const cyclicityActivityProgressRef = table('cyclicityActivityProgressRef', 'refId', {
  refId: 'int',
  progress: 'int',
  reward: 'reward',
});

/** Prizes of the lottery. */
export const cyclicityActivitySummonRef = table('cyclicityActivitySummonRef', [], {
  /** 2 for the grand prize, 1 for all other prizes. */
  order: 'int',
  /** Must be a single item. */
  reward: 'reward',
  weight: 'int',
});

/** Rewards for the players' ranks in the fair's rankings. */
export const cyclicityActivityRankRef = table('cyclicityActivityRankRef', [], {
  /** Page that the ranking belongs to, as a value of `CyclicityType`. */
  type: 'int',
  /** Range of ranks such as "4_10", or a single rank. */
  rank: 'str',
  reward: 'reward',
});

/** Tasks of the fair, each with a reward that can be claimed once. */
export const cyclicityActivityTaskRef = table('cyclicityActivityTaskRef', 'refId', {
  refId: 'int',
  desc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'int>GetAwayRef',
});

/** Goods of the fair's shop. Each player is offered a random selection, which changes every few hours. */
export const cyclicityActivityShopRef = table('cyclicityActivityShopRef', 'refId', {
  refId: 'int',
  /** Must be a single item. */
  reward: 'reward',
  /** Remaining price in tenths: 8 means 80%, 10 is the full price. */
  discount: 'int',
  price: 'reward',
  /** Product id, if the goods are sold for real money instead of `price`. */
  productId: 'int',
});

/** Rewards of the investment plan; `refId` is the day of the fair. */
export const cyclicityActivityInvestmentRef = table('cyclicityActivityInvestmentRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
});

/** Settings of the fair's investment plan: its product id, and the reward for buying the plan. */
export const cyclicityActivityConstantRef = table('cyclicityActivityConstantRef', 'refId', {
  refId: 'str',
  value: 'str',
});

/** Rewards for real-money payments during the fair. */
export const cyclicityActivityChargeRef = table('cyclicityActivityChargeRef', 'refId', {
  refId: 'int',
  desc: 'text',
  vipExp: 'int',
  /** Payment goal as players see it, such as 6 yuan. The server counts VIP experience instead (`vipExp`). */
  showProgress: 'int',
  reward: 'reward',
});

/** Items that the player can get in exchange for the fair's tokens, at most `count` times each. */
export const cyclicityActivityCollectRef = table('cyclicityActivityCollectRef', 'refId', {
  refId: 'int',
  count: 'int',
  cost: 'reward',
  reward: 'reward',
});
