import { table } from '#data/ref/table';

/** Shops that the player can buy, with their prices, pictures and spots for visitors. */
export const buildingRef = table('BuildingRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Type of the building. Always 2 = shop. */
  type: 'int',
  imgBuilding: 'str@getBuildingIcon',
  desc: 'text',
  /** Text of the condition for buying the shop. */
  taskDesc: 'text',
  cost: 'reward',
  targetLocation: 'int>GetAwayRef',
  /** Spots where visitors with random events stand: "number_x_y", joined by ",". The numbers count from 1. */
  pos: 'str',
  map: 'str',
  rankType: 'int',
});

/** Shop levels, the same for all shops. `cost` is the price of the next level. */
export const industryLevelRef = table('IndustryLevelRef', 'refId', {
  refId: 'int',
  baseValue: 'num',
  singleWorkerValue: 'num',
  buffMultiple: 'num',
  cost: 'reward',
});

/** Prices for hiring workers, with a column for each shop. `WorkerPriceRow` explains the format. */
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

/** Rewards for earning money. `need` is the total amount to earn. The ids count from 1 without gaps. */
export const dollarRewardRef = table('DollarRewardRef', 'refId', {
  refId: 'int',
  title: 'text',
  desc: 'text',
  rewardDesc: 'text',
  need: 'num',
  reward: 'reward',
});

/** Random events, either at a shop or for the shop owner. */
export const buildingRandomEventRef = table('BuildingRandomEventRef', 'id', {
  id: 'int',
  /** 1 = choice between two options, 2 = errand for a partner, 3 = present, 4 = special offer at a shop. */
  type: 'int',
  icon: 'str',
  title: 'text',
  /** Labels of the two options in a choice event, or texts for success and failure of an errand. */
  text1: 'text',
  text2: 'text',
  cost1: 'reward',
  cost2: 'reward',
  /** Result texts of a choice event, for the first and the second option. */
  result1: 'text',
  result2: 'text',
  npc: 'str@getHeadImgUrl@getPaintingLargeBase',
  /** Gender and country of the partner that an errand asks for, 0 for any. */
  gender: 'int',
  country: 'int',
  /** Partner attribute that the chance of success in an errand depends on; 0 = none. */
  configType: 'int',
});

/** Rewards and prices of random events. `levelRange` is the range of player levels, "from_to". */
export const buildingRandomEventRewardRef = table('BuildingRandomEventRewardRef', 'refid', {
  refid: 'int',
  eventRefId: 'int',
  levelRange: 'str',
  reward1: 'reward',
  /** Reward for the second option in a choice event, or for an errand in which the partner fails. */
  reward2: 'reward',
  orgPrice: 'reward',
  price: 'reward',
});

/**
 * Furniture slots in the shops. The number after "_" in `condition` is the required shop level. The condition of an
 * area's first slot also unlocks the area.
 */
export const buildingFurnitureSlotRef = table('BuildingFurnitureSlotRef', 'refId', {
  refId: 'int',
  buildingRefId: 'int>BuildingRef',
  sort: 'int',
  /** Area of the shop. Area 1 is always unlocked. */
  area: 'int',
  condition: 'str',
  furnitureName: 'text',
  /** Picture of the slot while it's empty. */
  icon: 'str@getFurniture',
});

/** Furniture for the slots in the shops. Each piece adds income to its shop. */
export const buildingFurnitureRef = table('BuildingFurnitureRef', 'refId', {
  refId: 'int',
  slotId: 'int>BuildingFurnitureSlotRef',
  type: 'int',
  /** Money per minute that the furniture adds to its shop. */
  attr: 'num',
  name: 'text',
  playerLevel: 'int>PlayerLevelRef',
  cost: 'reward',
  /** Id of the furniture that the player must buy before this one, or 0. */
  preRefId: 'parent',
  icon: 'str@getFurnitureIcon',
  desc: 'text',
  /** Quality of the furniture, which selects the frame around the picture. */
  order: 'int',
  /** Picture names, joined by ",": normally `resUrl`, but `resUrl1` while a character uses the furniture. */
  resUrl: 'str@getFurniture',
  resUrl1: 'str@getFurniture',
});

/** Decoration beside the furniture in a slot. `condition` lists the ids of matching furniture; empty = any. */
export const buildingDecorateRef = table('BuildingDecorateRef', [], {
  refId: 'int',
  buildingRefId: 'int>BuildingRef',
  slotId: 'int>BuildingFurnitureSlotRef',
  condition: 'str',
  resUrl: 'str@getFurniture',
  /** Number of images in the scene that show the decoration. */
  quantity: 'int',
});

/** Activities of customers, staff and passers-by, with their characters and positions ("x,y" in the scene). */
export const buildingCustomerEventRef = table('BuildingCustomerEventRef', 'refId', {
  refId: 'int',
  buildingRefId: 'int>BuildingRef',
  /** Activity, a value of `IndustryEvent`, such as 1 = stroll, 2 = buy or 4 = work as staff. */
  eventType: 'int',
  area: 'int',
  /** Furniture slot that the customers or staff use. */
  furniture: 'int>BuildingFurnitureSlotRef',
  /** Size of a customer group: "min_max". */
  count: 'str',
  /** 1 = no character appears twice in a group of customers. */
  repeat: 'int',
  npcId: 'ints>BuildingShopperRef',
  /**
   * Positions where customers enter (`point`), use the furniture (`eventPoint`), pay (`payment`) and leave (`point2`).
   */
  point: 'str',
  eventPoint: 'str',
  payment: 'str',
  point2: 'str',
  action: 'str',
  /** 1 = the furniture shows `resUrl1` while in use. */
  change: 'int',
  /** 1 = passer-by in the street outside the shops, 0 = customer or staff inside a shop. */
  type: 'int',
});

/** Characters in the shops. Their spoken lines are joined by "#": `dialogue1` for strolling, else `dialogue2`. */
export const buildingShopperRef = table('BuildingShopperRef', 'refId', {
  refId: 'int',
  model: 'str',
  dialogue1: 'text',
  dialogue2: 'text',
});

/** Maximum number of flowers that raise a shop's income at the same time. */
export const buildingFlowerConfigRef = table('BuildingFlowerConfigRef', 'buildingId', {
  buildingId: 'int>BuildingRef',
  recLimit: 'int',
});

/**
 * Flowers that players give to other players' shops. They wilt after `duration` seconds. Only the first row has the
 * daily limits: `dailyFree` free flowers, and `sendLimit` receivers (0 = no limit).
 */
export const buildingFlowerRef = table('BuildingFlowerRef', 'itemRefId', {
  itemRefId: 'int>ItemRef',
  addEffect: 'str',
  duration: 'int',
  dailyFree: 'int',
  sendLimit: 'int',
});

/** Partner skills that raise shop income. `effect` lists [shop id or 0 for all, unused, bonus in ten-thousandths]. */
export const buildingMoneySkillRef = table('BuildingMoneySkillRef', ['id', 'level'], {
  id: 'int',
  level: 'int',
  name: 'text',
  desc: 'text',
  icon: 'str@getSkill',
  cost: 'reward',
  effect: 'json',
});
