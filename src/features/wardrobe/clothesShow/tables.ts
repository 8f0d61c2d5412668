import { table } from '#data/ref/table';

/** Settings of the clothes show, a lottery activity. The table has a single row. */
export const clothesShowConfigRef = table('clothesShowConfigRef', [], {
  /** Ticket that pays for one draw. `unitPrice` is the price of each ticket that the player lacks. */
  lotteryItem: 'int>ItemRef',
  unitPrice: 'reward',
  /** Id of the suit that the figure in the middle of the wheel wears. `activityLogo` is the figure's scale. */
  extJsons: 'int>ClothingSuitRef',
  activityLogo: 'num',
});

/** Prizes of the lottery wheel. */
export const clothesShowLotteryRef = table('clothesShowLotteryRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  /** Above 0 for a grand prize, which the wheel marks with a crown. */
  isBigReward: 'int',
  weight: 'int',
});

/** Goods that the player can buy with points from the lottery. */
export const clothesShowExchangeRef = table('clothesShowExchangeRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  costScore: 'int',
  /** Maximum number of purchases per day. */ count: 'int',
});

/** Tasks that reward players with tickets for the clothes show's lottery wheel. */
export const clothesShowTaskRef = table('clothesShowTaskRef', 'refId', {
  refId: 'int',
  typeDesc: 'text',
  finishCondition: 'goal',
  reward: 'reward',
  targetLocation: 'int>GetAwayRef',
});

/**
 * Gift packs of the clothes show. A pack costs items (`cost`) or real money (`productId`), or is free. `vipExp` is the
 * VIP experience that the player must first gain by payments during the activity.
 */
export const clothesShowGiftRef = table('clothesShowGiftRef', 'giftId', {
  giftId: 'int',
  desc: 'text',
  reward: 'reward',
  /** Maximum number of purchases per day. */
  buyLimit: 'int',
  cost: 'reward',
  productId: 'int',
  vipExp: 'int',
});
