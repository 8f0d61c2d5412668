import { table } from '#data/ref/table';

/**
 * Effects are ten-thousandths: 2500 adds 25 %. Ranges are "low#high", include both ends and leave no gaps. Times of day
 * are minutes after midnight.
 */

export const investConfigRef = table('InvestConfigRef', [], {
  /** Maximum number of teams per player, and size of a full team. */
  teamCount: 'int',
  teamLimit: 'int',
  /** Maximum number of attacks of a partner, and minutes until one is restored. */
  atkCount: 'int',
  atkRecCD: 'int',
  /** Minute of the day at which fighting begins. */
  end: 'int',
  /** Minimum money of a team, in minutes of the point's basic cost. */
  minHandup: 'int',
  baseBringCoin: 'int',
  blessingAddEffect: 'int',
  /** Daily periods of the blessing: "720_780#1200_1260". */
  blessingTime: 'str',
  outputFormula: 'text',
  costFormula: 'text',
  bringCoinFormula: 'text',
});

/** Price of the `count`th purchase of attacks in a day, and the attacks that each partner gets. */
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

export const investGuildRankRef = table('InvestGuildRankRef', 'refId', {
  refId: 'int',
  min: 'int',
  max: 'int',
  leaderReward: 'reward',
  commonReward: 'reward',
});

export const investCityRef = table('InvestCityRef', 'refId', {
  refId: 'int',
  name: 'text',
  icon: 'str@getInvestIcon',
  resUrl: 'str@getInvestTown',
  /** Centre of the town on the map, and the offset of its panel from there: "x#y". */
  position: 'str',
  pos: 'str',
});

export const investPointRef = table('InvestPointRef', 'refId', {
  refId: 'int',
  cityId: 'int>InvestCityRef',
  type: 'int',
  name: 'text',
  /** Per minute, like `output`. */
  cost: 'int',
  output: 'reward',
});

/** Effects of the youngest server's age on the cost of points and on the money that a team can carry. */
export const investCoinRef = table('InvestCoinRef', [], { days: 'str', coefficient: 'int', bringCoefficient: 'int' });

export const investTalentLevelRef = table('InvestTalentLevelRef', [], { level: 'str', coefficient: 'int' });

export const investWeatherRef = table('InvestWeatherRef', 'refId', {
  refId: 'int',
  name: 'text',
  desc: 'text',
  /** Minutes. */
  duration: 'int',
  costEffect: 'int',
  addEffect: 'int',
  /** 0 if teams can't withdraw in this weather. */
  cancel: 'int',
});

/** Extra cost by the number of occupied points in the town. */
export const investSameTeamSubRef = table('InvestSameTeamSubRef', [], { count: 'str', effect: 'int' });

/** Extra output by the number of points that the player's guild holds in the town. */
export const investSameTeamAddRef = table('InvestSameTeamAddRef', [], { count: 'str', effect: 'int' });

export const investItemDonateRef = table('InvestItemDonateRef', 'itemRefId', {
  itemRefId: 'int>ItemRef',
  personalScore: 'int',
  cityId: 'int>InvestCityRef',
});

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

export const investGuildPointRef = table('InvestGuildPointRef', 'pointId', {
  pointId: 'int',
  name: 'text',
  icon: 'str@getInvestIcon',
  minIcon: 'str@getInvestIcon',
});

/** Goods that a stronghold needs for the next level; none at the highest level. */
export const investGuildPointLevelRef = table('InvestGuildPointLevelRef', ['guildPointId', 'level'], {
  guildPointId: 'int>InvestGuildPointRef',
  level: 'int',
  cost: 'reward',
  prosperity: 'int',
});
