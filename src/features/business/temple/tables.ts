import { table } from '#data/ref/table';

/** Pictures that make up a god's statue: body, shawl, head, headdress, right hand and left hand. */
const statue = {
  shenti: 'str@getTempleStatue',
  pibo: 'str@getTempleStatue',
  tou: 'str@getTemple',
  toushi: 'str@getTemple',
  youshouchi: 'str@getTemple',
  zuoshouchi: 'str@getTemple',
} as const;

/** The temple's gods. The player unlocks a god for free once `openCondition` is met, or for `unlockCost`. */
export const fiveGodsRef = table('FiveGodsRef', 'refId', {
  refId: 'int',
  name: 'text',
  consumeResources: 'ints',
  openCondition: 'json',
  unlockCost: 'reward',
});

/** Stages of each god. Every partner gains `stageEffect`, plus `levelEffect` multiplied by the god's level. */
export const fiveGodsStageRef = table('FiveGodsStageRef', ['refId', 'stage'], {
  refId: 'int>FiveGodsRef',
  stage: 'int',
  name: 'text',
  title: 'str@getTemple',
  /** Text colour as six hex digits, without "#". */
  colour: 'str',
  levelMax: 'int',
  /** Cost of raising the god to the next stage. */
  stageUpCost: 'reward',
  stageEffect: 'json',
  levelEffect: 'json',
  ...statue,
});

/** Levels of each god. `partsId`: statue part that the level builds. `effect`: total attributes up to this level. */
export const fiveGodsLevelRef = table('FiveGodsLevelRef', ['refId', 'level'], {
  refId: 'int>FiveGodsRef',
  level: 'int',
  partsId: 'int>FiveGodsPartsRef',
  effect: 'json',
  /** Cost of raising the god to the next level. */
  stageLevelCost: 'reward',
});

/** Parts of a god's statue, with a picture for a completed part (`pic`) and an unfinished one (`lockPic`). */
export const fiveGodsPartsRef = table('FiveGodsPartsRef', 'refId', {
  refId: 'int',
  pic: 'str@getTemple',
  lockPic: 'str@getTemple',
});

/** Bonus of each god at each stage to the income of every shop: money per minute, or a ratio in ten-thousandths. */
export const fiveGodsSkillRef = table('FiveGodsSkillRef', ['godRefId', 'godStage'], {
  godRefId: 'int>FiveGodsRef',
  godStage: 'int',
  level: 'int',
  name: 'text',
  icon: 'str@getSkill',
  makeMoneySpeed: 'int',
  makeMoneySpeedRate: 'int',
});

/** Packs for real money. Each unlocks a god and contains offerings, which are the items for upgrades. */
export const fiveGodsDirectBuyRef = table('FiveGodsDirectBuyRef', 'refId', {
  refId: 'int',
  functionId: 'int',
  /** Pack that the player must buy before this one; 0 for none. */
  preBuy: 'parent',
  level: 'int>PlayerLevelRef',
  openDay: 'int',
  godId: 'int>FiveGodsRef',
  productId: 'int',
  reward: 'reward',
  name: 'text',
  icon: 'str@getSkill',
  ...statue,
  /** Maximum bonuses of the god: `desc1` for the partners' patience (hit points), `desc2` for income in percent. */
  desc1: 'int',
  desc2: 'int',
});
