import { table } from '#data/ref/table';

/** Lucky cat of each shop: its food, the product that the player buys to get it, and rewards for the purchase. */
export const buildingCatRef = table('BuildingCatRef', 'buildingRefId', {
  buildingRefId: 'int>BuildingRef',
  levelItemId: 'int>ItemRef',
  productId: 'int',
  accReward: 'reward',
});

/** Levels of a lucky cat, from 1 without gaps. `costCount` is the food for the next level. */
export const catLevelRef = table('CatLevelRef', 'level', {
  level: 'int',
  makeMoneySpeed: 'num',
  costCount: 'int',
  reward: 'reward',
  desc: 'text',
});

/** Positions of the bells in a shop's scene: "x,y" in pixels. */
export const bellPosRef = table('BellPosRef', 'refId', { refId: 'int', posInfo: 'str' });
