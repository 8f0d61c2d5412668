import { amountOf, attributeTypes, groupOf } from '#features/partners/fight/AttributeRules';
import { fullNameOf } from '#features/partners/fight/attributes';
import type { Attribute } from '#kit/cell/AttributeRow';
import * as rules from '../../TalentRules';

/** What so many points of the star maps bring, and what `next` would. Attributes that no point raises are left out. */
export function potentialGains(level: number, next = level): Attribute[] {
  const [whole, now, later] = [Number.POSITIVE_INFINITY, level, next].map((proficiencyLevel) =>
    rules.potentialEffects({ proficiencyLevel }),
  );
  return attributeTypes
    .filter((type) => whole!.some(([of]) => of === type))
    .map((type) => ({
      name: fullNameOf(type),
      now: textOf(type, amountOf(now!, type)),
      next: textOf(type, amountOf(later!, type)),
    }));
}

function textOf(type: number, { attrNum, tenThousand }: ReturnType<typeof amountOf>): string {
  const ratio = `${tenThousand / 100}%`;
  if (attrNum === 0 || groupOf(type) === 'ratio') return ratio;
  return tenThousand === 0 ? `${attrNum}` : `${attrNum}, ${ratio}`;
}
