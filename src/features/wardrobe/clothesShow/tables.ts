import { table } from '#data/ref/table';

/** Settings of the clothes show, in a single row. */
export const clothesShowConfigRef = table('clothesShowConfigRef', [], {
  /** Ticket for one draw. `unitPrice` is the price of a missing ticket. */
  lotteryItem: 'int>ItemRef',
  unitPrice: 'reward',
  /** Suit shown in the middle of the wheel. `activityLogo` is its scale. */
  extJsons: 'int>ClothingSuitRef',
  activityLogo: 'num',
});

/** Prizes of the wheel. */
export const clothesShowLotteryRef = table('clothesShowLotteryRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  /** Grand prize if above 0. */
  isBigReward: 'int',
  weight: 'int',
});

/** Goods that the player can exchange points for. */
export const clothesShowExchangeRef = table('clothesShowExchangeRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  costScore: 'int',
  /** Maximum per day. */ count: 'int',
});

export const clothesShowTaskRef = table('clothesShowTaskRef', 'refId', {
  refId: 'int',
  typeDesc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'int>GetAwayRef',
});

/** Gift packs: free, for items, for real money, or free after payments of `vipExp` during the activity. */
export const clothesShowGiftRef = table('clothesShowGiftRef', 'giftId', {
  giftId: 'int',
  desc: 'text',
  reward: 'reward',
  /** Maximum per day. */
  buyLimit: 'int',
  cost: 'reward',
  productId: 'int',
  vipExp: 'int',
});
