import { table } from '#data/ref/table';

/**
 * Goods of the shop: `type` 1 is for sale, 0 is a free gift after payments on the same day. Goods with a `useReward`
 * are boxes with that content.
 */
export const specialCodeShopRef = table('specialCodeShopRef', 'idRef', {
  idRef: 'int',
  type: 'int',
  cost: 'reward',
  reward: 'reward',
  useReward: 'reward',
  /** Number of free ones and of those for sale, in each period given by `buyType`. */
  freeTime: 'int',
  canBuyLimit: 'int',
  buyType: 'int',
});

/** Daily packs: free, for items (`cost`) or for real money (`productId`). */
export const specialCodeShopDirectRef = table('specialCodeShopDirectRef', 'refId', {
  refId: 'int',
  name: 'text',
  productId: 'int',
  cost: 'reward',
  limitCount: 'int',
  reward: 'reward',
});

/** Goods for tokens: `type` 1 is the whole suit, 2 a single piece or another item. `needActive` is the price. */
export const specialCodeExchangeRef = table('specialCodeExchangeRef', 'refId', {
  refId: 'int',
  type: 'int',
  needActive: 'reward',
  reward: 'reward',
  exchangeCount: 'int',
});

/** Rewards by rank. `rank` is a single rank or a range such as "4_10". */
export const specialCodeRankRef = table('specialCodeRankRef', 'rank', {
  rank: 'str',
  reward: 'reward',
  designation: 'reward',
});
