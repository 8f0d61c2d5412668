import { table } from '#data/ref/table';

export const buildingRef = table('BuildingRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** 2 = shop. */
  type: 'int',
  imgBuilding: 'str@getBuildingIcon',
  desc: 'text',
  /** Text of the condition for buying the shop. */
  taskDesc: 'text',
  cost: 'reward',
  targetLocation: 'int>GetAwayRef',
  /** Event spots "index_x_y", joined by ",". */
  pos: 'str',
  map: 'str',
  rankType: 'int',
});

/** Levels, the same for every shop. `cost` is the price of the next level. */
export const industryLevelRef = table('IndustryLevelRef', 'refId', {
  refId: 'int',
  baseValue: 'num',
  singleWorkerValue: 'num',
  buffMultiple: 'num',
  cost: 'reward',
});

/** Worker prices. A row applies up to worker number `refId` and has a column "step_base" for each shop. */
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

/** Levels of the shop owner: required experience, and income bonus in ten-thousandths. */
export const managerLevelRef = table('ManagerLevelRef', 'level', { level: 'int', exp: 'int', effect: 'int' });

/** Targets for the money earned. Their ids count from 1 without gaps. */
export const dollarRewardRef = table('DollarRewardRef', 'refId', {
  refId: 'int',
  title: 'text',
  desc: 'text',
  rewardDesc: 'text',
  need: 'num',
  reward: 'reward',
});

/** Random events at a shop or for the owner. */
export const buildingRandomEventRef = table('BuildingRandomEventRef', 'id', {
  id: 'int',
  /** See `eBUILDING_RANDOM_EVENT_TYP`. */
  type: 'int',
  icon: 'str',
  title: 'text',
  /** The two options of a choice. Other events: texts for success and failure. */
  text1: 'text',
  text2: 'text',
  cost1: 'reward',
  cost2: 'reward',
  /** Texts shown after the first and the second option. */
  result1: 'text',
  result2: 'text',
  npc: 'str@getHeadImgUrl@getPaintingLargeBase',
  /** Gender and country of the partner that an errand asks for, 0 for any. */
  gender: 'int',
  country: 'int',
  /** Attribute that a partner's chance of success depends on, 0 for none. */
  configType: 'int',
});

/** Rewards and prices of an event, by player level "from_to". */
export const buildingRandomEventRewardRef = table('BuildingRandomEventRewardRef', 'refid', {
  refid: 'int',
  eventRefId: 'int',
  levelRange: 'str',
  reward1: 'reward',
  /** Reward for the second option, or if the partner fails. */
  reward2: 'reward',
  orgPrice: 'reward',
  price: 'reward',
});

/** Furniture slots in the shops. `condition` is "unused_level": the shop level that opens the slot and its area. */
export const buildingFurnitureSlotRef = table('BuildingFurnitureSlotRef', 'refId', {
  refId: 'int',
  buildingRefId: 'int>BuildingRef',
  sort: 'int',
  /** Area 1 is always open. */
  area: 'int',
  condition: 'str',
  furnitureName: 'text',
  /** Picture of the slot while it's empty. */
  icon: 'str@getFurniture',
});

export const buildingFurnitureRef = table('BuildingFurnitureRef', 'refId', {
  refId: 'int',
  slotId: 'int>BuildingFurnitureSlotRef',
  type: 'int',
  /** Money per minute that the piece adds to its shop. */
  attr: 'num',
  name: 'text',
  playerLevel: 'int>PlayerLevelRef',
  cost: 'reward',
  /** Piece that the player must own first, or 0. */
  preRefId: 'parent',
  icon: 'str@getFurnitureIcon',
  desc: 'text',
  /** Quality, which selects the frame around the picture. */
  order: 'int',
  /** Pictures for the images of the slot, joined by ",". Those of `resUrl1` replace them while the piece is in use. */
  resUrl: 'str@getFurniture',
  resUrl1: 'str@getFurniture',
});

/**
 * Decoration beside the furniture of a slot. `condition` lists the pieces that it goes with, joined by ","; empty for
 * all.
 */
export const buildingDecorateRef = table('BuildingDecorateRef', [], {
  refId: 'int',
  buildingRefId: 'int>BuildingRef',
  slotId: 'int>BuildingFurnitureSlotRef',
  condition: 'str',
  resUrl: 'str@getFurniture',
  /** Number of images in the scene that show the decoration. */
  quantity: 'int',
});

/** Customers and staff in the shops. Positions are "x,y" in the scene. */
export const buildingCustomerEventRef = table('BuildingCustomerEventRef', 'refId', {
  refId: 'int',
  buildingRefId: 'int>BuildingRef',
  /** See `IndustryEvent`. */
  eventType: 'int',
  area: 'int',
  /** Furniture slot that is used. */
  furniture: 'int>BuildingFurnitureSlotRef',
  /** Size of a group, "min_max". */
  count: 'str',
  /** 1 = no character appears twice in a group. */
  repeat: 'int',
  npcId: 'ints>BuildingShopperRef',
  /** Positions where customers enter (`point`), use the furniture, pay and leave (`point2`). */
  point: 'str',
  eventPoint: 'str',
  payment: 'str',
  point2: 'str',
  action: 'str',
  /** 1 = the furniture shows `resUrl1` while in use. */
  change: 'int',
  /** 1 = can also pass by in the street. */
  type: 'int',
});

/** Characters in the shops: skeleton, and lines that they say when strolling and when shopping, joined by "#". */
export const buildingShopperRef = table('BuildingShopperRef', 'refId', {
  refId: 'int',
  model: 'str',
  dialogue1: 'text',
  dialogue2: 'text',
});

/** Maximum number of flowers that count for a shop at the same time. */
export const buildingFlowerConfigRef = table('BuildingFlowerConfigRef', 'buildingId', {
  buildingId: 'int>BuildingRef',
  recLimit: 'int',
});

/**
 * Flowers as gifts for a friend's shop. `addEffect` ends with the income bonus in ten-thousandths, `duration` is in
 * seconds. Only the first row has the daily limits: free flowers, and players to give flowers to (0 for any number).
 */
export const buildingFlowerRef = table('BuildingFlowerRef', 'itemRefId', {
  itemRefId: 'int>ItemRef',
  addEffect: 'str',
  duration: 'int',
  dailyFree: 'int',
  sendLimit: 'int',
});

/** Partner skills that raise the income of shops. `effect` lists [shop or 0 for all, unused, ten-thousandths]. */
export const buildingMoneySkillRef = table('BuildingMoneySkillRef', ['id', 'level'], {
  id: 'int',
  level: 'int',
  name: 'text',
  desc: 'text',
  icon: 'str@getSkill',
  cost: 'reward',
  effect: 'json',
});
