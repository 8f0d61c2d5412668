import { ATTR_STR_MAP } from '#framework/enums/talents';
import { Language, type TextKey } from '#framework/Language';
import { type AttributeName, attributeName, groupOf, isAttributeType } from './AttributeRules';

const NAMES: Readonly<Record<AttributeName, TextKey>> = {
  operate: 'p404',
  minAtk: 'p336',
  maxAtk: 'p337',
  minHp: 'p338',
  maxHp: 'p339',
  crit: 'p407',
  def: 'p408',
  damageAdd: 'p409',
  damageDel: 'p410',
  atkPercent: 'p921',
  hpPercent: 'p922',
  ntDamageAdd: 'p923',
  ntDamageDel: 'p924',
  blDamageAdd: 'p925',
  blDamageDel: 'p926',
  dyDamageAdd: 'p927',
  dyDamageDel: 'p928',
};

/** Tells minimum and maximum apart. */
export function fullNameOf(type: number): string {
  return isAttributeType(type) ? Language[NAMES[attributeName(type)]] : '';
}

/** Names minimum and maximum alike. */
export function shortNameOf(type: number): string {
  const key = ATTR_STR_MAP[type as keyof typeof ATTR_STR_MAP];
  return key ? Language[key] : '';
}

/** A final value in words: ratios as a percentage with at most two decimals, the rest whole. */
export const attributeText = (type: number, value: number): string =>
  groupOf(type) === 'ratio' ? `${Math.floor(Number((value * 10_000).toFixed(4))) / 100}%` : `${Math.floor(value)}`;
