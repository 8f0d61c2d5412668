import { table } from '#data/ref/table';

/** A page of a fund: what it costs, and who may have it. Each comes as an activity of its own. */
export const growFundTypeRef = table('growFundTypeRef', 'refId', {
  refId: 'int',
  /** What it counts: 1 her level, 3 clothes, 4 the story, 5 negotiations, 6 shops, 8 grades. */
  type: 'int',
  /** Counted from 1: each is offered when the one before it has been claimed. */
  page: 'int',
  sort: 'int',
  /** JSON text: `{"type": "targetLevel", "target": 8}`. */
  openFunc: 'str',
  /** Not before this day of the server. */
  openCondition1: 'int',
  /** 2 gives something on every step to those who don't buy, too. */
  rewardType: 'int',
  /** 0 is paid with things, all others with money. */
  priceType: 'int',
  price: 'reward',
  productId: 'int',
  /** Shown while the product list lacks it. */
  priceRmb: 'num',
  needVipLevel: 'int>VipLevelRef',
  fundDesc: 'text',
  /** Its picture. */
  bg: 'str',
  /** How much comes back. */
  value: 'text',
});

export const growFundTaskRef = table('growFundTaskRef', 'refId', {
  refId: 'int',
  name: 'text',
  count: 'int',
  reward: 'reward',
  freeReward: 'reward',
});
