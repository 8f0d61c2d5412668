import { table } from '#data/ref/table';

/**
 * Columns for attribute bonuses. `…Rate` columns are ratios in ten-thousandths. `effect` is a list of [type, value,
 * ratio].
 */
const attributes = {
  operate: 'num',
  minAtk: 'num',
  maxAtk: 'num',
  minHp: 'num',
  maxHp: 'num',
  minAtkRate: 'num',
  maxAtkRate: 'num',
  minHpRate: 'num',
  maxHpRate: 'num',
  crit: 'num',
  def: 'num',
  damageAdd: 'num',
  damageDel: 'num',
  ntDamageAdd: 'num',
  ntDamageDel: 'num',
  blDamageAdd: 'num',
  blDamageDel: 'num',
  dyDamageAdd: 'num',
  dyDamageDel: 'num',
  effect: 'json',
} as const;

/** Partners. Each of them is also an item with the same id. */
export const talentRef = table('TalentRef', 'talentId', {
  talentId: 'int@getPaintingLargeBase',
  name: 'text',
  desc: 'text',
  /** Quality from 1 (green) to 5 (red). */
  order: 'int',
  country: 'int',
  sex: 'int',
  growingType: 'int',
  /**
   * Grade of the partner from 1 to 3. A higher grade allows higher skill levels and more training, and gives more
   * bonuses in the partner book.
   */
  qualification: 'int',
  /** 0 hides the partner from the partner book and from the list of partners that the player doesn't have yet. */
  available: 'int',
  /** Position of the partner in the partner book, among the partners of the same country. */
  sort: 'int',
  /** Tokens that the player must collect to get the partner. */
  activeCost: 'reward',
  /** `refId` of the partner's rows in `TalentLevelRef` (`lvId`) and `TalentStarRef` (`starLvId`). */
  lvId: 'int',
  starLvId: 'int',
  maxLevel: 'int',
  fettersList: 'str',
  makeMoneySkill: 'int',
  buildingMoneySkillId: 'int',
  operateBuildingSkill: 'int',
  battleSkill: 'int',
  passiveSkill: 'int',
  onBattleSkill: 'int',
  /** Id of the shop that suits the partner best; 0 if all shops suit equally well. */
  recommendBuild: 'int>BuildingRef',
  recommendBuildPic: 'str@getBuildingIcon',
  partnerLabel: 'str',
  /** Description of how players get the partner. */
  obtainId: 'text',
  imgTalentBg: 'str@getPaintingCardBase@getPaintingHeadBase',
  ...attributes,
});

/**
 * Attributes of each partner level, and the price of the next level in gold (`cost`). `refId` is the partner's `lvId`
 * for attributes, but the `growingType` for prices.
 */
export const talentLevelRef = table('TalentLevelRef', ['refId', 'level'], {
  refId: 'int',
  level: 'int',
  cost: 'num',
  ...attributes,
});

/** Upgrade steps towards a partner's stars, five for each star. `cost` is the number of tokens that a step costs. */
export const talentStarRef = table('TalentStarRef', ['refId', 'lv'], {
  refId: 'int',
  lv: 'int',
  star: 'int',
  stage: 'int',
  cost: 'int',
  effect: 'json',
});

/** Maximum levels of skills, by the partner's grade (`refId`) and stars. */
export const talentMaxRef = table('TalentMaxRef', ['refId', 'star'], {
  refId: 'int',
  star: 'int',
  moneySkillLv: 'int',
  buildingSkillLv: 'int',
  operateSkillLv: 'int',
  battleSkillLv: 'int',
  pivSkillLv: 'int',
  onSkillLv: 'int',
});

/** Training limits by partner grade (`qualification`). Each row applies to partner levels up to `level`. */
export const talentTrainingRef = table('TalentTrainingRef', ['level', 'qualification'], {
  level: 'int',
  qualification: 'int',
  operate: 'int',
  atkLowerLimitMax: 'int',
  atkUpperLimitMax: 'int',
  hpLowerLimitMax: 'int',
  hpUpperLimitMax: 'int',
});

/** Points that players light on star maps, to raise a partner's attributes. `level` numbers them across all maps. */
export const talentProficiencyRef = table('TalentProficiencyRef', 'level', {
  level: 'int',
  starMap: 'int>TalentStarMapRef',
  /** Kind of star on the map (`eTalentPotentialType`): 1 = small, 2 = main, 3 = last star, which completes the map. */
  type: 'int',
  name: 'text',
  cost: 'reward',
  /** Number of the partner's tokens that the player pays to light this point, in addition to `cost`. */
  costFragment: 'int',
  effect: 'json',
});

/** Star maps of the partners. `talentProficiencyRef` contains the points on each map. */
export const talentStarMapRef = table('TalentStarMapRef', 'refId', {
  refId: 'int',
  /** Number of stars that a partner needs to unlock this star map. */
  unlockStar: 'int',
  name: 'text',
  icon: 'str@getTalentPotentialStarMapBg',
  /** Positions of the star map's points as [x, y], in a picture of 680 x 430 pixels. */
  pos: 'json',
  previewName: 'text',
  /** Text about the reward for completing this star map. `desc2` is for partners of the highest quality. */
  desc: 'text',
  desc2: 'text',
  /** Raises the partner's displayed grade when this star map is complete. Skill and training limits stay the same. */
  addQualification: 'int',
});

/** Aureoles: upgradeable attribute bonuses for partners of a quality (`order`). `cost` is for the next level. */
export const talentAureoleRef = table('TalentAureoleRef', ['order', 'refId', 'level'], {
  order: 'int',
  refId: 'int',
  level: 'int',
  name: 'text',
  cost: 'reward',
  effect: 'json',
});

/** Levels of partners' skills. The bonuses of skills for shop income are in `BuildingMoneySkillRef` instead. */
export const skillConfigRef = table('SkillConfigRef', ['id', 'level'], {
  id: 'int',
  level: 'int',
  name: 'text',
  desc: 'text',
  /** Text on the card that appears when a battle skill is used. */
  desc2: 'text',
  icon: 'str@getSkill',
  cost: 'reward',
  /** Number that the skill adds to the partner's power. */
  combat: 'int',
  /** Target of the skill: 1 = the partner with the skill, 2 = the partner's whole team, 3 = the opponent. */
  target: 'int',
  targetType: 'str',
  targetNum: 'int',
  effect: 'json',
});

/** Bonds: attribute bonuses for partners who belong together, if the player owns all of them (`condition`). */
export const fettersSkillRef = table('FettersSkillRef', 'id', {
  id: 'int',
  name: 'text',
  desc: 'text',
  condition: 'ints>TalentRef',
  effect: 'json',
});

/** Bonuses from pages of the partner book. `refId`: grade of the page's partner, `star`: level of the page. */
export const talentMapRef = table('TalentMapRef', ['refId', 'star'], { refId: 'int', star: 'int', effect: 'json' });
