export enum eAttributeType {
  operate = 1,
  minAtk = 2,
  maxAtk = 3,
  minHp = 4,
  maxHp = 5,
  crit = 6,
  def = 7,
  damageAdd = 8,
  damageDel = 9,
  atkPercent = 10,
  hpPercent = 11,
  ntDamageAdd = 12,
  ntDamageDel = 13,
  blDamageAdd = 14,
  blDamageDel = 15,
  dyDamageAdd = 16,
  dyDamageDel = 17,
  power = 99,
}

/** Keys of the texts with the attributes' short names, by `eAttributeType`. */
export const ATTR_STR_MAP = {
  1: 'p404',
  2: 'p405',
  3: 'p405',
  4: 'p406',
  5: 'p406',
  6: 'p407',
  7: 'p408',
  8: 'p409',
  9: 'p410',
  10: 'p879',
  11: 'p880',
  99: 'p411',
} as const;

export enum eBATTLE {
  /** The partner isn't in the battle line-up: the player can add the partner. */
  upper = 0,
  /** The partner is in the battle line-up: the player can take the partner out. */
  lower = 1,
}

export enum eTalentPotentialType {
  STAR = 1,
  STARS = 2,
  STAR_MAP = 3,
}

/** Names of the countries that partners come from. */
export const Country: Readonly<Record<number, string>> = { 1: '江南', 2: '中原', 3: '岭南', 4: '塞北' };
export const TalentGrowingType: Readonly<Record<number, string>> = { 1: '经营', 2: '口才', 3: '耐心', 4: '均衡' };
export const Gender: Readonly<Record<number, string>> = { 1: '男', 2: '女' };

/** File names of the background pictures behind partners, by the partner's quality. The folder is "ui/bg/". */
export const eImgTalentQualityBg: Readonly<Record<number, string>> = {
  1: 'talent_quality_1',
  2: 'talent_quality_2',
  3: 'talent_quality_3',
  4: 'talent_quality_4',
  5: 'talent_quality_5',
};
export const eImgTalentBg: Readonly<Record<number, string>> = {
  1: 'talent_bg_1',
  2: 'talent_bg_2',
  3: 'talent_bg_3',
  4: 'talent_bg_4',
  5: 'talent_bg_5',
};
