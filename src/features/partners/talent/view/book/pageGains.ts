import type { AttributeType } from '#features/partners/fight/AttributeRules';
import { fullNameOf } from '#features/partners/fight/attributes';
import { eAttributeType as type } from '#framework/enums/talents';
import type { Attribute } from '#kit/cell/AttributeRow';

interface Source {
  getValueOfAttr(type: AttributeType): number;
}

/** Current and next bonuses of a page, or of the whole partner book, to every partner. */
export const pageGains = (now: Source, next: Source = now): Attribute[] =>
  ([type.minAtk, type.maxAtk, type.minHp, type.maxHp] as const).map((of) => ({
    name: fullNameOf(of),
    now: now.getValueOfAttr(of),
    next: next.getValueOfAttr(of),
  }));
