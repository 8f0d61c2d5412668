import { table } from '#data/ref/table';

/** The pages of the fair, in the order of `CyclicityType`. */
export const cyclicityActivityTypeRef = table('cyclicityActivityTypeRef', [], {
  /** What its tab says. */
  desc: 'text',
  /** 0 leaves the page out. */
  open: 'int',
  bg: 'str@getPageBg',
});

/** A gift for each day on which she came. */
export const cyclicityActivityLoginRef = table('cyclicityActivityLoginRef', 'days', {
  days: 'int',
  desc: 'text',
  reward: 'reward',
});

/** What so many draws bring on top. */
export const cyclicityActivityProgressRef = table('cyclicityActivityProgressRef', 'refId', {
  refId: 'int',
  progress: 'int',
  reward: 'reward',
});

/** What can be drawn. */
export const cyclicityActivitySummonRef = table('cyclicityActivitySummonRef', [], {
  /** 2 is the grand prize, 1 one of those that are shown around it. */
  order: 'int',
  /** One thing. */
  reward: 'reward',
  weight: 'int',
});

/** What the places of a ranking bring. */
export const cyclicityActivityRankRef = table('cyclicityActivityRankRef', [], {
  /** The page that it belongs to. */
  type: 'int',
  /** "4_10" */
  rank: 'str',
  reward: 'reward',
});

export const cyclicityActivityTaskRef = table('cyclicityActivityTaskRef', 'refId', {
  refId: 'int',
  desc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'int>GetAwayRef',
});

export const cyclicityActivityShopRef = table('cyclicityActivityShopRef', 'refId', {
  refId: 'int',
  /** One thing. */
  reward: 'reward',
  /** In tenths of the full price. */
  discount: 'int',
  price: 'reward',
  /** Sold for real money instead. */
  productId: 'int',
});

/** What the plan pays out, by the day of the fair. */
export const cyclicityActivityInvestmentRef = table('cyclicityActivityInvestmentRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
});

export const cyclicityActivityConstantRef = table('cyclicityActivityConstantRef', 'refId', {
  refId: 'str',
  value: 'str',
});

/** What is reached by paying while the fair lasts. */
export const cyclicityActivityChargeRef = table('cyclicityActivityChargeRef', 'refId', {
  refId: 'int',
  desc: 'text',
  vipExp: 'int',
  /** The goal as players read it. */
  showProgress: 'int',
  reward: 'reward',
});

/** What is given for the fair's tokens, so and so often. */
export const cyclicityActivityCollectRef = table('cyclicityActivityCollectRef', 'refId', {
  refId: 'int',
  count: 'int',
  cost: 'reward',
  reward: 'reward',
});
