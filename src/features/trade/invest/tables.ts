import { table } from '#data/ref/table';

/**
 * Effects are ten-thousandths: 2500 adds a quarter. Ranges are "low#high", both ends included, and leave no gaps.
 * Minutes of a day count from midnight.
 */

export const investConfigRef = table('InvestConfigRef', [], {
  /** Teams that she may form, and partners in a whole one. */
  teamCount: 'int',
  teamLimit: 'int',
  /** The most attacks that a partner has, and the minutes until one comes back. */
  atkCount: 'int',
  atkRecCD: 'int',
  /** The minute of the day at which the fight begins. */
  end: 'int',
  /** The least money that a team takes along lasts so many minutes. */
  minHandup: 'int',
  baseBringCoin: 'int',
  blessingAddEffect: 'int',
  /** Windows of each day: "720_780#1200_1260". */
  blessingTime: 'str',
  outputFormula: 'text',
  costFormula: 'text',
  bringCoinFormula: 'text',
});

/** What the `count`-th purchase of attacks costs, and how many it brings each partner. */
export const investAtkBuyCountRef = table('InvestAtkBuyCountRef', 'count', {
  count: 'int',
  recCount: 'int',
  cost: 'reward',
});

/** What places among players bring; with `hasTitle` a title comes first. */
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
  /** Its middle on the map, and where its panel stands from there: "x#y". */
  position: 'str',
  pos: 'str',
});

export const investPointRef = table('InvestPointRef', 'refId', {
  refId: 'int',
  cityId: 'int>InvestCityRef',
  type: 'int',
  name: 'text',
  /** Each minute. */
  cost: 'int',
  output: 'reward',
});

/** By how long the youngest server has been open: what holding a point costs, and what a team can carry. */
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
  /** 0 = nobody can leave. */
  cancel: 'int',
});

/** The more points of a town are held, the dearer it is to stay there. */
export const investSameTeamSubRef = table('InvestSameTeamSubRef', [], { count: 'str', effect: 'int' });

/** The more of them her guild holds, the more they yield. */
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
  /** So many a day. */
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

/** What has to be given before the next level; nothing on the last one. */
export const investGuildPointLevelRef = table('InvestGuildPointLevelRef', ['guildPointId', 'level'], {
  guildPointId: 'int>InvestGuildPointRef',
  level: 'int',
  cost: 'reward',
  prosperity: 'int',
});
