import { ATTR_STR_MAP } from '#framework/enums/talents';
import { Language, type TextKey } from '#framework/Language';
import { type AttributeName, attributeGroup, attributeName, isAttributeType } from './AttributeRules';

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

/** Full name of an attribute: `minAtk` is called minimum eloquence, `maxAtk` maximum eloquence. */
export function fullAttributeName(type: number): string {
  return isAttributeType(type) ? Language[NAMES[attributeName(type)]] : '';
}

/** Name of an attribute without "minimum" or "maximum": `minAtk` and `maxAtk` are both called eloquence. */
export function shortAttributeName(type: number): string {
  const key = ATTR_STR_MAP[type as keyof typeof ATTR_STR_MAP];
  return key ? Language[key] : '';
}

/** Formats a final value: ratios as a percentage with up to two decimals, other values as whole numbers. */
export const attributeText = (type: number, value: number): string =>
  attributeGroup(type) === 'ratio'
    ? `${Math.floor(Number((value * 10_000).toFixed(4))) / 100}%`
    : `${Math.floor(value)}`;
