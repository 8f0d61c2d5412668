import { table } from '#data/ref/table';

/** Towns on the caravan's road, from one end to the other. */
export const silkRoadCityRef = table('SilkRoadCityRef', 'cityId', {
  cityId: 'int@getSilkRoadTown',
  name: 'text',
  /** Ids of the goods that the town produces: "212301#212302". */
  itemRefId: 'str',
});

/** Energy cost of a trip from one town to another. */
export const silkRoadCityMoveRef = table('SilkRoadCityMoveRef', ['cityId', 'targetCityId'], {
  cityId: 'int>SilkRoadCityRef',
  targetCityId: 'int>SilkRoadCityRef',
  moveCost: 'reward',
});

/** Items that the caravan can carry, with their range of prices and the number that players can buy per day. */
export const silkRoadItemRef = table('SilkRoadItemRef', 'itemRefId', {
  itemRefId: 'int>ItemRef',
  /** 1 for goods that are traded. Other items take no room in the cargo. */
  type: 'int',
  /** Lowest and highest base price: "20#40". */
  basePrice: 'str',
  /** Number of pieces that each player can buy per day. */
  repertory: 'int',
});

/** Kinds of events on the road. */
export const silkRoadRandomTypeRef = table('SilkRoadRandomTypeRef', 'typeRefId', {
  typeRefId: 'int',
  name: 'text',
  /** Labels and icons of the three options. Only used by events in which the player chooses an option. */
  selectDesc1: 'text',
  selectDesc2: 'text',
  selectDesc3: 'text',
  selectIcon1: 'str@getSilkRoad',
  selectIcon2: 'str@getSilkRoad',
  selectIcon3: 'str@getSilkRoad',
});

/** Events on the road. `weight` determines how often each occurs. */
export const silkRoadRandomWeightRef = table('SilkRoadRandomWeightRef', 'eventRefId', {
  eventRefId: 'int',
  type: 'int>SilkRoadRandomTypeRef',
  weight: 'int',
  desc: 'text',
  /**
   * Country of the people who ask for help in an errand; only shown as text. `configType` is the attribute that
   * determines a partner's chance of success.
   */
  country: 'int',
  configType: 'int',
  /** Story text of an errand that succeeded, and of one that failed. */
  result1: 'text',
  result2: 'text',
});

/** Rewards of an event for a range of player levels, such as "24_39". */
export const silkRoadRandomRewardRef = table('SilkRoadRandomRewardRef', ['eventRefId', 'playerLevel'], {
  eventRefId: 'int>SilkRoadRandomWeightRef',
  playerLevel: 'str',
  /** Reward for a successful errand, a won bet or the first of three paths. In shop events, the item for sale. */
  reward: 'reward',
  /** Reward for a failed errand, a lost bet or the second of three paths. */
  reward1: 'reward',
  /** Reward for the third path, in events in which the player picks one of three paths. */
  reward2: 'reward',
  /** Price of the item in a shop event, and its price before the discount. */
  cost: 'reward',
  originalCost: 'reward',
});

/** Settings of the trading caravan, in a single row. */
export const silkRoadConfigRef = table('SilkRoadConfigRef', [], {
  /** Maximum number of pieces of goods in the caravan's cargo. */
  repertory: 'int',
  /** Hours at which prices change: "0#8#10". */
  basePriceRefreshTime: 'str',
});

/** Rewards by rank in the caravans' weekly ranking of profits. */
export const silkRoadRankRewardRef = table('SilkRoadRankRewardRef', 'refId', {
  refId: 'int',
  /** First and last rank that get this reward: "4_10". */
  rank: 'str',
  desc: 'text',
  reward: 'reward',
});
