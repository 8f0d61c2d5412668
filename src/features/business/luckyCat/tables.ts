import { table } from '#data/ref/table';

/** Cat of each shop: its food, the product that sells it, and the rewards that come with the purchase. */
export const buildingCatRef = table('BuildingCatRef', 'buildingRefId', {
  buildingRefId: 'int>BuildingRef',
  levelItemId: 'int>ItemRef',
  productId: 'int',
  accReward: 'reward',
});

/**
 * Levels of a cat, from 1 without gaps. `costCount` is the food needed for the next level, `reward` is given when the
 * cat reaches this level.
 */
export const catLevelRef = table('CatLevelRef', 'level', {
  level: 'int',
  makeMoneySpeed: 'num',
  costCount: 'int',
  reward: 'reward',
  desc: 'text',
});

/** Positions of the bells in a shop's scene: "x,y" in pixels. */
export const bellPosRef = table('BellPosRef', 'refId', { refId: 'int', posInfo: 'str' });
