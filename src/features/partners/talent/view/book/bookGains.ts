import type { AttributeType } from '#features/partners/fight/AttributeRules';
import { fullAttributeName } from '#features/partners/fight/attributes';
import { eAttributeType as type } from '#framework/enums/talents';
import type { ListedAttribute } from '#kit/cell/AttributeRow';

interface Source {
  getValueOfAttr(type: AttributeType): number;
}

/** Lists the attribute bonuses of the partner book, or of one of its pages, now and after an upgrade. */
export const bookGains = (now: Source, next: Source = now): ListedAttribute[] =>
  ([type.minAtk, type.maxAtk, type.minHp, type.maxHp] as const).map((of) => ({
    name: fullAttributeName(of),
    now: now.getValueOfAttr(of),
    next: next.getValueOfAttr(of),
  }));
