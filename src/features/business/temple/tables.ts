import { table } from '#data/ref/table';

/** Pictures that make up a statue: body, shawl, head, headdress, right hand and left hand. */
const statue = {
  shenti: 'str@getTempleStatue',
  pibo: 'str@getTempleStatue',
  tou: 'str@getTemple',
  toushi: 'str@getTemple',
  youshouchi: 'str@getTemple',
  zuoshouchi: 'str@getTemple',
} as const;

/** The gods. Each is unlocked for free once its condition is met, or for `unlockCost`. */
export const fiveGodsRef = table('FiveGodsRef', 'refId', {
  refId: 'int',
  name: 'text',
  consumeResources: 'ints',
  openCondition: 'json',
  unlockCost: 'reward',
});

/**
 * Stages of each god: the maximum level, and the attributes added to every partner, once (`stageEffect`) and for each
 * level (`levelEffect`).
 */
export const fiveGodsStageRef = table('FiveGodsStageRef', ['refId', 'stage'], {
  refId: 'int>FiveGodsRef',
  stage: 'int',
  name: 'text',
  title: 'str@getTemple',
  /** Six hex digits without "#". */
  colour: 'str',
  levelMax: 'int',
  /** Cost of the next stage. */
  stageUpCost: 'reward',
  stageEffect: 'json',
  levelEffect: 'json',
  ...statue,
});

/**
 * Levels of each god, from 0: the part of the statue that a level builds, and the total attributes that it adds to
 * every partner.
 */
export const fiveGodsLevelRef = table('FiveGodsLevelRef', ['refId', 'level'], {
  refId: 'int>FiveGodsRef',
  level: 'int',
  partsId: 'int>FiveGodsPartsRef',
  effect: 'json',
  /** Cost of the next level. */
  stageLevelCost: 'reward',
});

export const fiveGodsPartsRef = table('FiveGodsPartsRef', 'refId', {
  refId: 'int',
  pic: 'str@getTemple',
  lockPic: 'str@getTemple',
});

/** Bonus of a god to the income of every shop: money per minute, or a ratio in ten-thousandths. */
export const fiveGodsSkillRef = table('FiveGodsSkillRef', ['godRefId', 'godStage'], {
  godRefId: 'int>FiveGodsRef',
  godStage: 'int',
  level: 'int',
  name: 'text',
  icon: 'str@getSkill',
  makeMoneySpeed: 'int',
  makeMoneySpeedRate: 'int',
});

/** Packs that unlock a god and contain offerings. */
export const fiveGodsDirectBuyRef = table('FiveGodsDirectBuyRef', 'refId', {
  refId: 'int',
  functionId: 'int',
  /** Pack that must be bought first; 0 for none. */
  preBuy: 'parent',
  level: 'int>PlayerLevelRef',
  openDay: 'int',
  godId: 'int>FiveGodsRef',
  productId: 'int',
  reward: 'reward',
  name: 'text',
  icon: 'str@getSkill',
  ...statue,
  /** Bonuses of the fully upgraded god, as shown in the pack: the partners' patience, and income in percent. */
  desc1: 'int',
  desc2: 'int',
});
