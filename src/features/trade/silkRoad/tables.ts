import { table } from '#data/ref/table';

/** The towns of the road, from one end to the other. */
export const silkRoadCityRef = table('SilkRoadCityRef', 'cityId', {
  cityId: 'int@getSilkRoadTown',
  name: 'text',
  /** The goods that it makes: "212301#212302". */
  itemRefId: 'str',
});

/** What the way from one town to another costs. */
export const silkRoadCityMoveRef = table('SilkRoadCityMoveRef', ['cityId', 'targetCityId'], {
  cityId: 'int>SilkRoadCityRef',
  targetCityId: 'int>SilkRoadCityRef',
  moveCost: 'reward',
});

export const silkRoadItemRef = table('SilkRoadItemRef', 'itemRefId', {
  itemRefId: 'int>ItemRef',
  /** 1 is a good for sale. All else travels along, and takes no room. */
  type: 'int',
  /** The lowest and the highest price: "20#40". */
  basePrice: 'str',
  /** So many a day are sold to each player. */
  repertory: 'int',
});

/** The kinds of things that happen on the way. */
export const silkRoadRandomTypeRef = table('SilkRoadRandomTypeRef', 'typeRefId', {
  typeRefId: 'int',
  name: 'text',
  /** What can be chosen, where something has to be. */
  selectDesc1: 'text',
  selectDesc2: 'text',
  selectDesc3: 'text',
  selectIcon1: 'str@getSilkRoad',
  selectIcon2: 'str@getSilkRoad',
  selectIcon3: 'str@getSilkRoad',
});

/** What happens on the way. */
export const silkRoadRandomWeightRef = table('SilkRoadRandomWeightRef', 'eventRefId', {
  eventRefId: 'int',
  type: 'int>SilkRoadRandomTypeRef',
  weight: 'int',
  desc: 'text',
  /** Whose partner would be best, and what it takes. */
  country: 'int',
  configType: 'int',
  /** How it ends when a partner manages it, and when she doesn't. */
  result1: 'text',
  result2: 'text',
});

/** What an event brings to players of some levels: "24_39". */
export const silkRoadRandomRewardRef = table('SilkRoadRandomRewardRef', ['eventRefId', 'playerLevel'], {
  eventRefId: 'int>SilkRoadRandomWeightRef',
  playerLevel: 'str',
  /** For a success, a won roll or the first option; or what is for sale. */
  reward: 'reward',
  /** For a failure, a lost roll or the second option. */
  reward1: 'reward',
  /** For the third option. */
  reward2: 'reward',
  /** What is for sale costs so much now, and did before. */
  cost: 'reward',
  originalCost: 'reward',
});

export const silkRoadConfigRef = table('SilkRoadConfigRef', [], {
  /** So many goods fit on her camels. */
  repertory: 'int',
  /** The hours at which prices change: "0#8#10". */
  basePriceRefreshTime: 'str',
});

export const silkRoadRankRewardRef = table('SilkRoadRankRewardRef', 'refId', {
  refId: 'int',
  /** The first and the last place: "4_10". */
  rank: 'str',
  desc: 'text',
  reward: 'reward',
});
