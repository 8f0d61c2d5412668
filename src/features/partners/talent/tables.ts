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
  /** Grade from 1 to 3. Determines skill levels, training limits and the bonuses of the partner book. */
  qualification: 'int',
  /** 0 hides the partner from the partner book and from the list of partners that the player doesn't have yet. */
  available: 'int',
  /** Order within the chapter of the partner book. */
  sort: 'int',
  /** Tokens that the partner costs. */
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
  /** Shop that suits the partner best; 0 for any. */
  recommendBuild: 'int>BuildingRef',
  recommendBuildPic: 'str@getBuildingIcon',
  partnerLabel: 'str',
  /** Description of how players get the partner. */
  obtainId: 'text',
  imgTalentBg: 'str@getPaintingCardBase@getPaintingHeadBase',
  ...attributes,
});

/**
 * `cost` is the price of the next level in gold. `refId` is a partner's `growingType` for the cost, but `lvId` for the
 * attributes.
 */
export const talentLevelRef = table('TalentLevelRef', ['refId', 'level'], {
  refId: 'int',
  level: 'int',
  cost: 'num',
  ...attributes,
});

/** Star steps, five for each star. `cost` is the number of tokens that a step costs. */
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

/** Maximum training points of each attribute for partners up to `level`. */
export const talentTrainingRef = table('TalentTrainingRef', ['level', 'qualification'], {
  level: 'int',
  qualification: 'int',
  operate: 'int',
  atkLowerLimitMax: 'int',
  atkUpperLimitMax: 'int',
  hpLowerLimitMax: 'int',
  hpUpperLimitMax: 'int',
});

/** Points of the star maps, in the order in which players light them. Level 0 means that none is lit. */
export const talentProficiencyRef = table('TalentProficiencyRef', 'level', {
  level: 'int',
  starMap: 'int>TalentStarMapRef',
  /** See `eTalentPotentialType`. */
  type: 'int',
  name: 'text',
  cost: 'reward',
  /** Number of the partner's tokens that the point costs in addition to `cost`. */
  costFragment: 'int',
  effect: 'json',
});

export const talentStarMapRef = table('TalentStarMapRef', 'refId', {
  refId: 'int',
  /** Number of stars that a partner needs for this map. */
  unlockStar: 'int',
  name: 'text',
  icon: 'str@getTalentPotentialStarMapBg',
  /** Positions of the points as [x, y], in a picture of 680 x 430 pixels. */
  pos: 'json',
  previewName: 'text',
  /** Description of the reward for completing the map. `desc2` is for partners who already have the highest quality. */
  desc: 'text',
  desc2: 'text',
  /** Number of grades that a partner gains by completing the map. */
  addQualification: 'int',
});

/** Aureoles of partners by quality (`order`). `cost` is the price of the next level. */
export const talentAureoleRef = table('TalentAureoleRef', ['order', 'refId', 'level'], {
  order: 'int',
  refId: 'int',
  level: 'int',
  name: 'text',
  cost: 'reward',
  effect: 'json',
});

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
  /** 1 = the partner with the skill, 2 = several partners, 3 = the opponent. */
  target: 'int',
  targetType: 'str',
  targetNum: 'int',
  effect: 'json',
});

/** Bonds: bonuses to partners when the player owns all partners in `condition`. */
export const fettersSkillRef = table('FettersSkillRef', 'id', {
  id: 'int',
  name: 'text',
  desc: 'text',
  condition: 'ints>TalentRef',
  effect: 'json',
});

/** Bonuses of the partner book to every partner, by grade (`refId`) and level (`star`) of the page. */
export const talentMapRef = table('TalentMapRef', ['refId', 'star'], { refId: 'int', star: 'int', effect: 'json' });
