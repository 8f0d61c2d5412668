import { table } from '#data/ref/table';

/**
 * Design tables of the guild war. Effects are ten-thousandths: 2500 adds 25 %. Ranges such as "1#45" include both ends,
 * so the next row continues with 46.
 */

/** Settings of the guild war, such as team sizes, attacks and times, in a single row. */
export const investConfigRef = table('InvestConfigRef', [], {
  /** Maximum number of teams per player, and number of partners in a full team. */
  teamCount: 'int',
  teamLimit: 'int',
  /** Maximum number of attacks that a partner can save up, and minutes until a used attack is restored. */
  atkCount: 'int',
  atkRecCD: 'int',
  /** Minute of the day at which fighting begins, after a truce since midnight. */
  end: 'int',
  /** Minimum number of minutes that a team must be able to pay for when it occupies a map point. */
  minHandup: 'int',
  baseBringCoin: 'int',
  blessingAddEffect: 'int',
  /** Daily periods of the blessing (a bonus on output) in minutes after midnight, such as "720_780#1200_1260". */
  blessingTime: 'str',
  outputFormula: 'text',
  costFormula: 'text',
  bringCoinFormula: 'text',
});

/** Prices of extra attacks. `count` is 1 for a day's first purchase. Each partner gets `recCount` attacks. */
export const investAtkBuyCountRef = table('InvestAtkBuyCountRef', 'count', {
  count: 'int',
  recCount: 'int',
  cost: 'reward',
});

/** Rewards of players by rank. If `hasTitle` is 1, the first reward is a title. */
export const investRankRef = table('InvestRankRef', 'refId', {
  refId: 'int',
  min: 'int',
  max: 'int',
  reward: 'reward',
  hasTitle: 'int',
});

/** Rewards of guilds by rank: `leaderReward` for the president, `commonReward` for each other member. */
export const investGuildRankRef = table('InvestGuildRankRef', 'refId', {
  refId: 'int',
  min: 'int',
  max: 'int',
  leaderReward: 'reward',
  commonReward: 'reward',
});

/** Towns of the guild war, with their positions on the map. */
export const investCityRef = table('InvestCityRef', 'refId', {
  refId: 'int',
  name: 'text',
  icon: 'str@getInvestIcon',
  resUrl: 'str@getInvestTown',
  /**
   * Pixel positions as "x#y": `position` is the centre of the town on the map, `pos` the offset of the town's panel
   * from there.
   */
  position: 'str',
  pos: 'str',
});

/** Map points: places in towns that teams can occupy to produce goods. */
export const investPointRef = table('InvestPointRef', 'refId', {
  refId: 'int',
  cityId: 'int>InvestCityRef',
  type: 'int',
  name: 'text',
  /** Money that the holder pays per minute. `output` is also per minute. */
  cost: 'int',
  output: 'reward',
});

/** Increase of map point costs and of teams' maximum money, by the age in days of the youngest competing server. */
export const investCoinRef = table('InvestCoinRef', [], { days: 'str', coefficient: 'int', bringCoefficient: 'int' });

/** Increase of the maximum money that a team can carry, by the sum of its partners' levels. */
export const investTalentLevelRef = table('InvestTalentLevelRef', [], { level: 'str', coefficient: 'int' });

/** Kinds of weather in the guild war's towns, with their effects on the cost and output of map points. */
export const investWeatherRef = table('InvestWeatherRef', 'refId', {
  refId: 'int',
  name: 'text',
  desc: 'text',
  /** Duration of the weather in minutes. */
  duration: 'int',
  costEffect: 'int',
  addEffect: 'int',
  /** 0 if teams can't withdraw in this weather. */
  cancel: 'int',
});

/** Extra cost of a map point (`effect`) by the number of occupied map points in its town (`count`). */
export const investSameTeamSubRef = table('InvestSameTeamSubRef', [], { count: 'str', effect: 'int' });

/** Extra output of a map point (`effect`) by the number of map points that a guild holds in the town (`count`). */
export const investSameTeamAddRef = table('InvestSameTeamAddRef', [], { count: 'str', effect: 'int' });

/** Goods that members can donate to strongholds: the score for each piece, and the town that produces the goods. */
export const investItemDonateRef = table('InvestItemDonateRef', 'itemRefId', {
  itemRefId: 'int>ItemRef',
  personalScore: 'int',
  cityId: 'int>InvestCityRef',
});

/** Packs in the guild war's shop: free, for items (`cost`) or for real money (`productId`). */
export const investShopRef = table('InvestShopRef', 'refId', {
  refId: 'int',
  type: 'int',
  typename: 'text',
  name: 'text',
  /** Maximum number of purchases per day. */
  count: 'int',
  reward: 'reward',
  cost: 'reward',
  productId: 'int',
});

/** Strongholds: buildings of a guild to which members donate goods. */
export const investGuildPointRef = table('InvestGuildPointRef', 'pointId', {
  pointId: 'int',
  name: 'text',
  icon: 'str@getInvestIcon',
  minIcon: 'str@getInvestIcon',
});

/** Levels of strongholds (guild buildings). `cost`: goods to donate for the next level; empty at the highest. */
export const investGuildPointLevelRef = table('InvestGuildPointLevelRef', ['guildPointId', 'level'], {
  guildPointId: 'int>InvestGuildPointRef',
  level: 'int',
  cost: 'reward',
  prosperity: 'int',
});
