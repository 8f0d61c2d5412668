import { table } from '#data/ref/table';

/** The pieces that a statue is put together from. */
const statue = {
  shenti: 'str@getTempleStatue',
  pibo: 'str@getTempleStatue',
  tou: 'str@getTemple',
  toushi: 'str@getTemple',
  youshouchi: 'str@getTemple',
  zuoshouchi: 'str@getTemple',
} as const;

/** The gods. Each is called for free once her condition is met, or for a price. */
export const fiveGodsRef = table('FiveGodsRef', 'refId', {
  refId: 'int',
  name: 'text',
  consumeResources: 'ints',
  openCondition: 'json',
  unlockCost: 'reward',
});

/** How far a god's levels go at each stage, and what the stage adds to every partner: once, and for each level. */
export const fiveGodsStageRef = table('FiveGodsStageRef', ['refId', 'stage'], {
  refId: 'int>FiveGodsRef',
  stage: 'int',
  name: 'text',
  title: 'str@getTemple',
  /** Six hex digits. */
  colour: 'str',
  levelMax: 'int',
  /** Of the next stage. */
  stageUpCost: 'reward',
  stageEffect: 'json',
  levelEffect: 'json',
  ...statue,
});

/** From level 0 on: the part of the statue that a level builds, and all that it adds to every partner. */
export const fiveGodsLevelRef = table('FiveGodsLevelRef', ['refId', 'level'], {
  refId: 'int>FiveGodsRef',
  level: 'int',
  partsId: 'int>FiveGodsPartsRef',
  effect: 'json',
  /** Of the next level. */
  stageLevelCost: 'reward',
});

export const fiveGodsPartsRef = table('FiveGodsPartsRef', 'refId', {
  refId: 'int',
  pic: 'str@getTemple',
  lockPic: 'str@getTemple',
});

/** What a god adds to the income of every shop: money a minute, or a ratio in ten-thousandths. */
export const fiveGodsSkillRef = table('FiveGodsSkillRef', ['godRefId', 'godStage'], {
  godRefId: 'int>FiveGodsRef',
  godStage: 'int',
  level: 'int',
  name: 'text',
  icon: 'str@getSkill',
  makeMoneySpeed: 'int',
  makeMoneySpeedRate: 'int',
});

/** Packs that bring a god, and her offerings. */
export const fiveGodsDirectBuyRef = table('FiveGodsDirectBuyRef', 'refId', {
  refId: 'int',
  functionId: 'int',
  /** The pack before it, 0 for none. */
  preBuy: 'parent',
  level: 'int>PlayerLevelRef',
  openDay: 'int',
  godId: 'int>FiveGodsRef',
  productId: 'int',
  reward: 'reward',
  name: 'text',
  icon: 'str@getSkill',
  ...statue,
  /** What the god brings at last: patience of partners, and income in per cent. */
  desc1: 'int',
  desc2: 'int',
});
