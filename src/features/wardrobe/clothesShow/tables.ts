import { table } from '#data/ref/table';

/** The rules of a clothes show, in one row. */
export const clothesShowConfigRef = table('clothesShowConfigRef', [], {
  /** The ticket that a draw takes, and what has to be paid for one that is missing. */
  lotteryItem: 'int>ItemRef',
  unitPrice: 'reward',
  /** The suit that is shown; she is as large as `activityLogo` says. */
  extJsons: 'int>ClothingSuitRef',
  activityLogo: 'num',
});

/** What the wheel brings. */
export const clothesShowLotteryRef = table('clothesShowLotteryRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  /** Above 0 it is one of the grand ones. */
  isBigReward: 'int',
  weight: 'int',
});

/** What points bring. */
export const clothesShowExchangeRef = table('clothesShowExchangeRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  costScore: 'int',
  /** On a day. */ count: 'int',
});

export const clothesShowTaskRef = table('clothesShowTaskRef', 'refId', {
  refId: 'int',
  typeDesc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'int>GetAwayRef',
});

/** Packs for nothing, for things, for money, or for who paid enough while it runs. */
export const clothesShowGiftRef = table('clothesShowGiftRef', 'giftId', {
  giftId: 'int',
  desc: 'text',
  reward: 'reward',
  /** On a day. */
  buyLimit: 'int',
  cost: 'reward',
  productId: 'int',
  vipExp: 'int',
});
