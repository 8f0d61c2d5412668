import { table } from '#data/ref/table';

export const limitRankActivityTypeRef = table('limitRankActivityTypeRef', 'refId', {
  /** Which of the four functions shows the activity. */
  refId: 'int',
  /** What its exchange takes. */
  exchangeItem: 'int>ItemRef',
  bg: 'str@getBgJpg',
  desc: 'text',
});

/** What is bought to be used; `refId` is the item. */
export const limitRankActivityShopRef = table('limitRankActivityShopRef', 'refId', {
  refId: 'int>ItemRef',
  price: 'reward',
  amount: 'int',
  /** Of using one: first comes the score. */
  useReward: 'reward',
});

export const limitRankActivityPointsRef = table('limitRankActivityPointsRef', ['type', 'sort'], {
  type: 'int',
  sort: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});

export const limitRankActivityRankRef = table('limitRankActivityRankRef', 'maxRank', {
  /** The best place of the band, and the worst. */
  maxRank: 'int',
  minRank: 'int',
  reward: 'reward',
  /** A title, for the first places. */
  designation: 'reward',
});

/** The same contest between servers: `refId` is its type, 0 to 5. */
export const kfLimitRankTypeRef = table('kfLimitRankTypeRef', 'refId', {
  refId: 'int',
  /** Above 0 the icon of its function calls. */
  open: 'int',
  functionOpenId: 'int>FunctionOpenRef',
  bg: 'str@getBgJpg',
  desc: 'text',
  tips: 'int>SystemDescRef',
});

export const kfLimitRankShopRef = table('kfLimitRankShopRef', 'refId', {
  refId: 'int>ItemRef',
  amount: 'int',
  /** Of using one. */
  score: 'int',
  /** What using one brings besides. */
  useReward: 'reward',
  /** Without a price it is for those who were charged enough today, all at once. */
  price: 'reward',
  vipExp: 'int',
});

export const kfLimitRankExchangeRef = table('kfLimitRankExchangeRef', ['type', 'sort'], {
  type: 'int',
  sort: 'int',
  reward: 'reward',
  /** In points. */ cost: 'int',
  count: 'int',
});

/** What her own place wins, … */
export const kfLimitRankRewardRef = table('kfLimitRankRewardRef', 'minRank', {
  /** The best place of the band, and the worst. */
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
  /** A title, for the first places. */
  designation: 'reward',
});

/** … and that of her server. */
export const kfLimitRankServerRewardRef = table('kfLimitRankServerRewardRef', 'minRank', {
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
});
