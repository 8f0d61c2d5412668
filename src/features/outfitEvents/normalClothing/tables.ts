import { table } from '#data/ref/table';

/** What an event says of itself, in one row. */
export const normalClothingConfigRef = table('normalClothingConfigRef', [], {
  suitRefId: 'int>ClothingSuitRef',
  systemDesc: 'text',
  /** Behind her, where her clothes bring nothing of their own. */
  bg: 'str@getBgJpg',
  /** Above the pieces, with a hint at what can be opened; and where that is done. */
  desc1: 'text',
  desc2: 'text',
  desc3: 'text',
});

export const normalClothingTaskRef = table('normalClothingTaskRef', 'refId', {
  refId: 'int',
  type: 'int',
  typeName: 'text',
  desc: 'text',
  /** What is counted, and how much of it is asked for. */
  finishCondition: 'goal',
  targetValue: 'int',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

/** What tokens bring. `place` 1 is the whole suit, 2 its pieces, one after the other, 3 all else. */
export const normalClothingExchangeRef = table('normalClothingExchangeRef', 'refId', {
  refId: 'int',
  place: 'int',
  needActive: 'reward',
  reward: 'reward',
  exchangeCount: 'int',
  buyType: 'int',
});

/** What is sold; what has a `useReward` is then opened. */
export const normalClothingShopRef = table('normalClothingShopRef', 'idRef', {
  idRef: 'int',
  reward: 'reward',
  cost: 'reward',
  canBuyLimit: 'int',
  buyType: 'int',
  useReward: 'reward',
});

/** Packs for nothing (`type` 0), for money (1), or for things (2). */
export const normalClothingDirectRef = table('normalClothingDirectRef', 'refId', {
  refId: 'int',
  name: 'text',
  type: 'int',
  productId: 'int',
  cost: 'reward',
  reward: 'reward',
  limitCount: 'int',
  resetType: 'int',
});

/** What places bring, from the first to the last one. */
export const normalClothingRankRef = table('normalClothingRankRef', 'rank1', {
  rank1: 'int',
  rank2: 'int',
  reward: 'reward',
  designation: 'reward',
});
