import { table } from '#data/ref/table';

/**
 * What a row adds to the attributes: by column, where `...Rate` are ratios in ten-thousandths, or as `effect` with
 * [type, value, ratio].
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

/** Who can become a partner. She is an item, too, under the same id. */
export const talentRef = table('TalentRef', 'talentId', {
  talentId: 'int@getPaintingLargeBase',
  name: 'text',
  desc: 'text',
  /** Her quality from green, 1, to red, 5. */
  order: 'int',
  country: 'int',
  sex: 'int',
  growingType: 'int',
  /** Her grade: what she can learn, train and bring to the book. */
  qualification: 'int',
  /** 0 keeps her out of the book and of those who may still come. */
  available: 'int',
  /** Her place in the book. */
  sort: 'int',
  /** The tokens that call her. */
  activeCost: 'reward',
  /** Of her rows in `TalentLevelRef` and `TalentStarRef`. */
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
  /** The shop where she does best, 0 for any. */
  recommendBuild: 'int>BuildingRef',
  recommendBuildPic: 'str@getBuildingIcon',
  partnerLabel: 'str',
  /** How she can be met, in words. */
  obtainId: 'text',
  imgTalentBg: 'str@getPaintingCardBase@getPaintingHeadBase',
  ...attributes,
});

/** `cost` is the gold that leads to the next level; it is read by growing type, the attributes by `lvId`. */
export const talentLevelRef = table('TalentLevelRef', ['refId', 'level'], {
  refId: 'int',
  level: 'int',
  cost: 'num',
  ...attributes,
});

/** The steps to the stars, five for each. `cost` is the number of tokens that lead to a step. */
export const talentStarRef = table('TalentStarRef', ['refId', 'lv'], {
  refId: 'int',
  lv: 'int',
  star: 'int',
  stage: 'int',
  cost: 'int',
  effect: 'json',
});

/** How far each kind of skill can be raised, by grade and stars. */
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

/** How far a partner can be trained up to a level. */
export const talentTrainingRef = table('TalentTrainingRef', ['level', 'qualification'], {
  level: 'int',
  qualification: 'int',
  operate: 'int',
  atkLowerLimitMax: 'int',
  atkUpperLimitMax: 'int',
  hpLowerLimitMax: 'int',
  hpUpperLimitMax: 'int',
});

/** The points of the star maps, one after the other; level 0 stands for none. */
export const talentProficiencyRef = table('TalentProficiencyRef', 'level', {
  level: 'int',
  starMap: 'int>TalentStarMapRef',
  /** See `eTalentPotentialType`. */
  type: 'int',
  name: 'text',
  cost: 'reward',
  /** So many of her own tokens, too. */
  costFragment: 'int',
  effect: 'json',
});

export const talentStarMapRef = table('TalentStarMapRef', 'refId', {
  refId: 'int',
  /** The stars that open it. */
  unlockStar: 'int',
  name: 'text',
  icon: 'str@getTalentPotentialStarMapBg',
  /** Where its stars stand, one after the other, on 680 x 430. */
  pos: 'json',
  previewName: 'text',
  /** What completing it brings; the second text is for those whose quality can't rise any more. */
  desc: 'text',
  desc2: 'text',
  /** By how many grades she rises when it is complete. */
  addQualification: 'int',
});

/** `cost` leads to the next level. */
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
  /** Of battle skills: on the card that is shown when they are cast. */
  desc2: 'text',
  icon: 'str@getSkill',
  cost: 'reward',
  /** What it adds to her power. */
  combat: 'int',
  /** 1 = herself, 2 = partners in general, 3 = who stands against her. */
  target: 'int',
  targetType: 'str',
  targetNum: 'int',
  effect: 'json',
});

/** What partners do for each other who are both there. */
export const fettersSkillRef = table('FettersSkillRef', 'id', {
  id: 'int',
  name: 'text',
  desc: 'text',
  condition: 'ints>TalentRef',
  effect: 'json',
});

/** What the book adds for a partner, by her grade and the level of her page. */
export const talentMapRef = table('TalentMapRef', ['refId', 'star'], { refId: 'int', star: 'int', effect: 'json' });
