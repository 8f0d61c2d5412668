import { table } from '#data/ref/table';

/** What is sold; what has a `useReward` is then opened. With `type` 0, the gift for who pays on a day. */
export const specialCodeShopRef = table('specialCodeShopRef', 'idRef', {
  idRef: 'int',
  type: 'int',
  cost: 'reward',
  reward: 'reward',
  useReward: 'reward',
  /** So many are free, and so many can be bought, until the limits begin anew. */
  freeTime: 'int',
  canBuyLimit: 'int',
  buyType: 'int',
});

/** Packs of each day: for nothing, for things, or for money. */
export const specialCodeShopDirectRef = table('specialCodeShopDirectRef', 'refId', {
  refId: 'int',
  name: 'text',
  productId: 'int',
  cost: 'reward',
  limitCount: 'int',
  reward: 'reward',
});

/** What tokens bring: with `type` 1 the whole suit, with 2 a piece. */
export const specialCodeExchangeRef = table('specialCodeExchangeRef', 'refId', {
  refId: 'int',
  type: 'int',
  needActive: 'reward',
  reward: 'reward',
  exchangeCount: 'int',
});

/** What places bring, from the first to the last one of `rank`: "4_10". */
export const specialCodeRankRef = table('specialCodeRankRef', 'rank', {
  rank: 'str',
  reward: 'reward',
  designation: 'reward',
});
