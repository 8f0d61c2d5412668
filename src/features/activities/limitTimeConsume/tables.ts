import { table } from '#data/ref/table';

/** Types of single-server contests, with their texts, background and exchange points. */
export const limitRankActivityTypeRef = table('limitRankActivityTypeRef', 'refId', {
  /** Contest type, from 1 to 4. Each type is shown by its own game feature. */
  refId: 'int',
  /** Item id of the points that players exchange for rewards. */
  exchangeItem: 'int>ItemRef',
  bg: 'str@getBgJpg',
  desc: 'text',
});

/** Items that players buy and use for score; `refId` is the item's id. */
export const limitRankActivityShopRef = table('limitRankActivityShopRef', 'refId', {
  refId: 'int>ItemRef',
  price: 'reward',
  amount: 'int',
  /** Score and rewards for using one item. The first entry must be the score. */
  useReward: 'reward',
});

/** Goods that players get for the points of a single-server contest, at most `count` times each. */
export const limitRankActivityPointsRef = table('limitRankActivityPointsRef', ['type', 'sort'], {
  type: 'int',
  sort: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});

/** Rewards by the player's rank in a single-server contest. */
export const limitRankActivityRankRef = table('limitRankActivityRankRef', 'maxRank', {
  /** Range of ranks that get this reward. In this table, `maxRank` is the best rank of the range. */
  maxRank: 'int',
  minRank: 'int',
  reward: 'reward',
  /** Title that players with a top rank get in addition to the reward. */
  designation: 'reward',
});

/** Types of cross-server contests. `refId` is the type, from 0 to 5. */
export const kfLimitRankTypeRef = table('kfLimitRankTypeRef', 'refId', {
  refId: 'int',
  /** Whether the icon of this contest type can show a badge: 0 = never, 1 = yes */
  open: 'int',
  functionOpenId: 'int>FunctionOpenRef',
  bg: 'str@getBgJpg',
  desc: 'text',
  tips: 'int>SystemDescRef',
});

/** Items, such as lamps, that players buy and use for score in a cross-server contest. */
export const kfLimitRankShopRef = table('kfLimitRankShopRef', 'refId', {
  refId: 'int>ItemRef',
  amount: 'int',
  /** Score for using one item. */
  score: 'int',
  /** Reward for using one item. Doesn't contain the score, which has its own column. */
  useReward: 'reward',
  /** Price in items. If empty, players get the item for free once their payments of today reach `vipExp`. */
  price: 'reward',
  vipExp: 'int',
});

/** Rewards that players can get in exchange for the points of a cross-server contest */
export const kfLimitRankExchangeRef = table('kfLimitRankExchangeRef', ['type', 'sort'], {
  type: 'int',
  sort: 'int',
  reward: 'reward',
  /** Price in contest points. */ cost: 'int',
  count: 'int',
});

/** Rewards by the player's rank in a cross-server contest. */
export const kfLimitRankRewardRef = table('kfLimitRankRewardRef', 'minRank', {
  /** Range of ranks that get this reward. In this table, `minRank` is the best rank of the range. */
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
  /** Title that players with a top rank get in addition to the reward. */
  designation: 'reward',
});

/** Rewards by the rank of the player's server in a cross-server contest. */
export const kfLimitRankServerRewardRef = table('kfLimitRankServerRewardRef', 'minRank', {
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
});
