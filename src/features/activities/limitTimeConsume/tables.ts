import { table } from '#data/ref/table';

export const limitRankActivityTypeRef = table('limitRankActivityTypeRef', 'refId', {
  /** Function that shows the contest, 1 to 4. */
  refId: 'int',
  /** Currency for exchanges. */
  exchangeItem: 'int>ItemRef',
  bg: 'str@getBgJpg',
  desc: 'text',
});

/** Items that players buy and use for score; `refId` is the item's id. */
export const limitRankActivityShopRef = table('limitRankActivityShopRef', 'refId', {
  refId: 'int>ItemRef',
  price: 'reward',
  amount: 'int',
  /** Reward for using one item. The first entry is the score. */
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
  /** Best and worst rank of the range: here `maxRank` is the best. */
  maxRank: 'int',
  minRank: 'int',
  reward: 'reward',
  /** Title, for the top ranks. */
  designation: 'reward',
});

/** Types of contests between servers; `refId` is 0 to 5. */
export const kfLimitRankTypeRef = table('kfLimitRankTypeRef', 'refId', {
  refId: 'int',
  /** 0 disables the badge on the icon of the type's function. */
  open: 'int',
  functionOpenId: 'int>FunctionOpenRef',
  bg: 'str@getBgJpg',
  desc: 'text',
  tips: 'int>SystemDescRef',
});

export const kfLimitRankShopRef = table('kfLimitRankShopRef', 'refId', {
  refId: 'int>ItemRef',
  amount: 'int',
  /** Score for using one item. */
  score: 'int',
  /** Reward for using one item, in addition to the score. */
  useReward: 'reward',
  /**
   * Price in items. If it is empty, the player gets all `amount` items for free once today's payments reach `vipExp`.
   */
  price: 'reward',
  vipExp: 'int',
});

export const kfLimitRankExchangeRef = table('kfLimitRankExchangeRef', ['type', 'sort'], {
  type: 'int',
  sort: 'int',
  reward: 'reward',
  /** Price in points. */ cost: 'int',
  count: 'int',
});

/** Rewards by the player's rank. */
export const kfLimitRankRewardRef = table('kfLimitRankRewardRef', 'minRank', {
  /** Best and worst rank of the range: here `minRank` is the best. */
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
  /** Title, for the top ranks. */
  designation: 'reward',
});

/** Rewards by the rank of the player's server. */
export const kfLimitRankServerRewardRef = table('kfLimitRankServerRewardRef', 'minRank', {
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
});
