import { table } from '#data/ref/table';

/** Pages of the growth funds, with their prices and conditions. Each page is an activity of its own. */
export const growFundTypeRef = table('growFundTypeRef', 'refId', {
  refId: 'int',
  /**
   * Fund type: the kind of progress that the fund rewards. 1 = player level, 3 = number of clothes, 4 = story chapter,
   * 5 = negotiation stage, 6 = shop level, 8 = grade (social rank).
   */
  type: 'int',
  /** Page number, beginning with 1. A page unlocks when all rewards of the previous page are claimed. */
  page: 'int',
  sort: 'int',
  /** Condition that unlocks the page, as JSON. `{"type": "targetLevel", "target": 8}` means player level 8. */
  openFunc: 'str',
  /** Day from which the page is open. Day 1 is the day on which the server opened. */
  openCondition1: 'int',
  /** 2 = the fund has free rewards, which players also get without buying the fund. */
  rewardType: 'int',
  /** 0 = players buy the fund with items, otherwise with real money. */
  priceType: 'int',
  price: 'reward',
  productId: 'int',
  /** Price in yuan, shown if the product list doesn't contain the product. */
  priceRmb: 'num',
  needVipLevel: 'int>VipLevelRef',
  fundDesc: 'text',
  /** File name of the picture that `GrowFundView` shows for the page; empty = none. */
  bg: 'str',
  /** Text that tells players the total value of the fund's rewards. */
  value: 'text',
});

/** Goals of a growth fund. Players also get `freeReward` without buying the fund. */
export const growFundTaskRef = table('growFundTaskRef', 'refId', {
  refId: 'int',
  name: 'text',
  count: 'int',
  reward: 'reward',
  freeReward: 'reward',
});
