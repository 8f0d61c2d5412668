import { table } from '#data/ref/table';

/** The cat that each shop can have: what it eats, the product that it is bought as, and what comes with it. */
export const buildingCatRef = table('BuildingCatRef', 'buildingRefId', {
  buildingRefId: 'int>BuildingRef',
  levelItemId: 'int>ItemRef',
  productId: 'int',
  accReward: 'reward',
});

/** From 1 without gaps. `costCount` feeds a cat up to the next level; `reward` comes with reaching this one. */
export const catLevelRef = table('CatLevelRef', 'level', {
  level: 'int',
  makeMoneySpeed: 'num',
  costCount: 'int',
  reward: 'reward',
  desc: 'text',
});

/** Where bells lie in the shops, "x,y" in the scene. */
export const bellPosRef = table('BellPosRef', 'refId', { refId: 'int', posInfo: 'str' });
