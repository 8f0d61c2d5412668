import { ATTR_STR_MAP, eAttributeType } from '#framework/enums/talents';
import { Language, type TextKey } from '#framework/Language';

/** The attributes that a set holds; the overall power is none of them. */
export type AttributeName = Exclude<keyof typeof eAttributeType, 'power'>;
export type AttributeType = Exclude<eAttributeType, eAttributeType.power>;

/**
 * How bonuses make the final value: `scaled` takes ratios of the base and values on top, `flat` only values, `ratio`
 * only ratios, and `extra` nothing but what comes on top of everything.
 */
type Group = 'scaled' | 'flat' | 'ratio' | 'extra';

const { operate, minAtk, maxAtk, minHp, maxHp, crit, def, damageAdd, damageDel, atkPercent, hpPercent } =
  eAttributeType;
const { ntDamageAdd, ntDamageDel, blDamageAdd, blDamageDel, dyDamageAdd, dyDamageDel } = eAttributeType;

const KINDS: readonly (readonly [AttributeType, Group, TextKey])[] = [
  [operate, 'scaled', 'p404'],
  [minAtk, 'scaled', 'p336'],
  [maxAtk, 'scaled', 'p337'],
  [minHp, 'scaled', 'p338'],
  [maxHp, 'scaled', 'p339'],
  [crit, 'flat', 'p407'],
  [def, 'flat', 'p408'],
  [damageAdd, 'ratio', 'p409'],
  [damageDel, 'ratio', 'p410'],
  [atkPercent, 'extra', 'p921'],
  [hpPercent, 'extra', 'p922'],
  [ntDamageAdd, 'ratio', 'p923'],
  [ntDamageDel, 'ratio', 'p924'],
  [blDamageAdd, 'ratio', 'p925'],
  [blDamageDel, 'ratio', 'p926'],
  [dyDamageAdd, 'ratio', 'p927'],
  [dyDamageDel, 'ratio', 'p928'],
];

const groups = new Map(KINDS.map(([type, group]) => [type as number, group]));
const names = new Map(KINDS.map(([type, , key]) => [type as number, key]));

/** In the order of their numbers. */
export const attributeTypes: readonly AttributeType[] = KINDS.map(([type]) => type);
export const attributeName = (type: AttributeType): AttributeName => eAttributeType[type] as AttributeName;
export const groupOf = (type: number): Group | undefined => groups.get(type);
export const isAttributeType = (type: number): type is AttributeType => groups.has(type);

/** Tells minimum and maximum apart. */
export function fullNameOf(type: number): string {
  const key = names.get(type);
  return key ? Language[key] : '';
}

/** Names minimum and maximum alike. */
export function shortNameOf(type: number): string {
  const key = ATTR_STR_MAP[type as keyof typeof ATTR_STR_MAP];
  return key ? Language[key] : '';
}

/** A final value in words: ratios as a percentage with at most two decimals, the rest whole. */
export const attributeText = (type: number, value: number): string =>
  groupOf(type) === 'ratio' ? `${Math.floor(Number((value * 10_000).toFixed(4))) / 100}%` : `${Math.floor(value)}`;
