import { table } from '#data/ref/table';

/** Page of a growth fund, with its price and conditions. Each page is an activity of its own. */
export const growFundTypeRef = table('growFundTypeRef', 'refId', {
  refId: 'int',
  /**
   * Progress that counts: 1 = player level, 3 = clothes, 4 = story chapter, 5 = negotiation, 6 = shop level, 8 = grade.
   */
  type: 'int',
  /** Counts from 1. A page unlocks when the one before is finished. */
  page: 'int',
  sort: 'int',
  /** Condition that opens the page, as JSON text: `{"type": "targetLevel", "target": 8}`. */
  openFunc: 'str',
  /** First day on which the page is open, counted from the opening of the server. */
  openCondition1: 'int',
  /** 2 = players get the free rewards without buying the fund. */
  rewardType: 'int',
  /** 0 = paid with items, otherwise with money. */
  priceType: 'int',
  price: 'reward',
  productId: 'int',
  /** Price in yuan, shown if the product list doesn't contain the product. */
  priceRmb: 'num',
  needVipLevel: 'int>VipLevelRef',
  fundDesc: 'text',
  /** Name of the page's picture. */
  bg: 'str',
  /** Text that says how much the fund pays back in total. */
  value: 'text',
});

export const growFundTaskRef = table('growFundTaskRef', 'refId', {
  refId: 'int',
  name: 'text',
  count: 'int',
  reward: 'reward',
  freeReward: 'reward',
});
