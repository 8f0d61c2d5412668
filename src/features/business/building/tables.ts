import { table } from '#data/ref/table';

export const buildingRef = table('BuildingRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** 2 = shop. */
  type: 'int',
  imgBuilding: 'str@getBuildingIcon',
  desc: 'text',
  /** The condition of the purchase in words. */
  taskDesc: 'text',
  cost: 'reward',
  targetLocation: 'int>GetAwayRef',
  /** Event spots "index_x_y", joined by ",". */
  pos: 'str',
  map: 'str',
  rankType: 'int',
});

/** The levels of every shop; `cost` leads to the next one. */
export const industryLevelRef = table('IndustryLevelRef', 'refId', {
  refId: 'int',
  baseValue: 'num',
  singleWorkerValue: 'num',
  buffMultiple: 'num',
  cost: 'reward',
});

/** Up to how many workers (`refId`) which price holds: "step_base", a column for each shop. */
export const workerPriceRef = table('WorkerPriceRef', 'refId', {
  refId: 'int',
  b1: 'str',
  b2: 'str',
  b3: 'str',
  b4: 'str',
  b5: 'str',
  b6: 'str',
  b7: 'str',
  b8: 'str',
});

/** How far the owner of the shops has come: the experience that a level takes, and its bonus in ten-thousandths. */
export const managerLevelRef = table('ManagerLevelRef', 'level', { level: 'int', exp: 'int', effect: 'int' });

/** Money targets, counted from 1 without gaps. */
export const dollarRewardRef = table('DollarRewardRef', 'refId', {
  refId: 'int',
  title: 'text',
  desc: 'text',
  rewardDesc: 'text',
  need: 'num',
  reward: 'reward',
});

/** What may happen at a shop, or to its owner. */
export const buildingRandomEventRef = table('BuildingRandomEventRef', 'id', {
  id: 'int',
  /** See `eBUILDING_RANDOM_EVENT_TYP`. */
  type: 'int',
  icon: 'str',
  title: 'text',
  /** The two options of a choice; otherwise what is said of a success and of a failure. */
  text1: 'text',
  text2: 'text',
  cost1: 'reward',
  cost2: 'reward',
  /** What is said after each option. */
  result1: 'text',
  result2: 'text',
  npc: 'str@getHeadImgUrl@getPaintingLargeBase',
  /** Whom an errand asks for, 0 for anybody. */
  gender: 'int',
  country: 'int',
  /** The attribute that decides how well a partner does it, 0 for none. */
  configType: 'int',
});

/** What an event brings to players of some levels, "from_to". */
export const buildingRandomEventRewardRef = table('BuildingRandomEventRewardRef', 'refid', {
  refid: 'int',
  eventRefId: 'int',
  levelRange: 'str',
  reward1: 'reward',
  /** For the second option, or when a partner fails. */
  reward2: 'reward',
  orgPrice: 'reward',
  price: 'reward',
});

/** Places for furniture inside the shops; `condition` ends with the level that opens the place and its area. */
export const buildingFurnitureSlotRef = table('BuildingFurnitureSlotRef', 'refId', {
  refId: 'int',
  buildingRefId: 'int>BuildingRef',
  sort: 'int',
  /** Area 1 is always open. */
  area: 'int',
  condition: 'str',
  furnitureName: 'text',
  /** What shows an open place where nothing stands. */
  icon: 'str@getFurniture',
});

export const buildingFurnitureRef = table('BuildingFurnitureRef', 'refId', {
  refId: 'int',
  slotId: 'int>BuildingFurnitureSlotRef',
  type: 'int',
  /** Money a minute that it adds to its shop. */
  attr: 'num',
  name: 'text',
  playerLevel: 'int>PlayerLevelRef',
  cost: 'reward',
  /** The piece that has to be owned first, or 0. */
  preRefId: 'parent',
  icon: 'str@getFurnitureIcon',
  desc: 'text',
  /** The quality of its frame. */
  order: 'int',
  /** A picture for each image of the slot, joined by ","; the second list while somebody uses it. */
  resUrl: 'str@getFurniture',
  resUrl1: 'str@getFurniture',
});

/** What lies beside the furniture of a slot: for some of its pieces, joined by ",", or for all. */
export const buildingDecorateRef = table('BuildingDecorateRef', [], {
  refId: 'int',
  buildingRefId: 'int>BuildingRef',
  slotId: 'int>BuildingFurnitureSlotRef',
  condition: 'str',
  resUrl: 'str@getFurniture',
  /** How many images of the scene show it. */
  quantity: 'int',
});

/** Who comes into a shop, or works there. Places are "x,y" in the scene. */
export const buildingCustomerEventRef = table('BuildingCustomerEventRef', 'refId', {
  refId: 'int',
  buildingRefId: 'int>BuildingRef',
  /** See `IndustryEvent`. */
  eventType: 'int',
  area: 'int',
  /** The slot whose furniture is used. */
  furniture: 'int>BuildingFurnitureSlotRef',
  /** How many come together, "least_most". */
  count: 'str',
  /** 1 = all of them different. */
  repeat: 'int',
  npcId: 'ints>BuildingShopperRef',
  /** Where they come from, do something, pay and go. */
  point: 'str',
  eventPoint: 'str',
  payment: 'str',
  point2: 'str',
  action: 'str',
  /** 1 = the furniture looks different meanwhile. */
  change: 'int',
  /** 1 = may also pass by in the street. */
  type: 'int',
});

/** People in the shops: their skeleton, and what they say passing by and shopping, joined by "#". */
export const buildingShopperRef = table('BuildingShopperRef', 'refId', {
  refId: 'int',
  model: 'str',
  dialogue1: 'text',
  dialogue2: 'text',
});

/** How many flowers of friends count for a shop at one time. */
export const buildingFlowerConfigRef = table('BuildingFlowerConfigRef', 'buildingId', {
  buildingId: 'int>BuildingRef',
  recLimit: 'int',
});

/**
 * What a flower does for a shop: `addEffect` ends with ten-thousandths, `duration` is in seconds. The first row says for
 * all how many are free a day, and how many people can be given to; 0 for any number.
 */
export const buildingFlowerRef = table('BuildingFlowerRef', 'itemRefId', {
  itemRefId: 'int>ItemRef',
  addEffect: 'str',
  duration: 'int',
  dailyFree: 'int',
  sendLimit: 'int',
});

/** What a partner's skill does for shops: `effect` lists [shop, or 0 for all; unused; ten-thousandths]. */
export const buildingMoneySkillRef = table('BuildingMoneySkillRef', ['id', 'level'], {
  id: 'int',
  level: 'int',
  name: 'text',
  desc: 'text',
  icon: 'str@getSkill',
  cost: 'reward',
  effect: 'json',
});
