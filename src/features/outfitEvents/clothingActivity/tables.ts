import { table } from '#data/ref/table';

/**
 * Goods in the shop of an outfit event. `type` 1: for sale. `type` 0: free after payments on the same day. Goods with a
 * `useReward` are boxes, which contain that reward.
 */
export const specialCodeShopRef = table('specialCodeShopRef', 'idRef', {
  idRef: 'int',
  type: 'int',
  cost: 'reward',
  reward: 'reward',
  useReward: 'reward',
  /**
   * Maximum number of free purchases (`freeTime`) and of paid ones (`canBuyLimit`). `buyType` defines when both are
   * reset.
   */
  freeTime: 'int',
  canBuyLimit: 'int',
  buyType: 'int',
});

/** Daily packs in the shop of an outfit event: free, for items (`cost`) or for real money (`productId`). */
export const specialCodeShopDirectRef = table('specialCodeShopDirectRef', 'refId', {
  refId: 'int',
  name: 'text',
  productId: 'int',
  cost: 'reward',
  limitCount: 'int',
  reward: 'reward',
});

/**
 * Goods that an outfit event offers for tokens. `type` 1: the whole suit. `type` 2: a single piece or another item.
 * `needActive` is the price.
 */
export const specialCodeExchangeRef = table('specialCodeExchangeRef', 'refId', {
  refId: 'int',
  type: 'int',
  needActive: 'reward',
  reward: 'reward',
  exchangeCount: 'int',
});

/** Rewards for the ranking of an outfit event. `rank` is a single rank or a range such as "4_10". */
export const specialCodeRankRef = table('specialCodeRankRef', 'rank', {
  rank: 'str',
  reward: 'reward',
  designation: 'reward',
});
