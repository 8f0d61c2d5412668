import type { List } from '#engine/ui/List';
import { amountOf, attributeTypes, groupOf } from '#features/partners/fight/AttributeRules';
import { fullNameOf } from '#features/partners/fight/attributes';
import type { Attribute } from '#kit/cell/AttributeRow';
import * as strength from '../../StrengthRules';

const ROWS = 3;
const CLOSER = -18;

/** In pairs. The fourth pair makes the others move closer together; beyond that they scroll. */
export function showGains(list: List, gains: readonly Attribute[]): void {
  list.spaceY = gains.length > 2 * ROWS ? CLOSER : 0;
  list.array = gains;
}

/** What so many points of the star maps bring, and what `next` would. Attributes that no point raises are left out. */
export function potentialGains(level: number, next = level): Attribute[] {
  const [whole, now, later] = [Number.POSITIVE_INFINITY, level, next].map((proficiencyLevel) =>
    strength.potentialEffects({ proficiencyLevel }),
  );
  return attributeTypes
    .filter((type) => whole!.some(([of]) => of === type))
    .map((type) => {
      const text = textLike(type, amountOf(whole!, type));
      return { name: fullNameOf(type), now: text(amountOf(now!, type)), next: text(amountOf(later!, type)) };
    });
}

type Amount = ReturnType<typeof amountOf>;

/** Values, ratios or both, as all points together have them: also while there is nothing of it yet. */
function textLike(type: number, whole: Amount): (amount: Amount) => string {
  const hasValue = whole.attrNum !== 0 && groupOf(type) !== 'ratio';
  const hasRatio = whole.tenThousand !== 0 || !hasValue;
  return ({ attrNum, tenThousand }) =>
    [...(hasValue ? [attrNum] : []), ...(hasRatio ? [`${tenThousand / 100}%`] : [])].join(', ');
}
