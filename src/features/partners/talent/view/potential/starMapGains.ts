import type { List } from '#engine/ui/List';
import { attributeGroup, attributeTypes, sumTriples } from '#features/partners/fight/AttributeRules';
import { fullAttributeName } from '#features/partners/fight/attributes';
import type { ListedAttribute } from '#kit/cell/AttributeRow';
import * as strength from '../../StrengthRules';

const ROWS = 3;
const CLOSER = -18;

/** Shows star map bonuses in a list with two columns. More than three rows move closer together. */
export function showStarMapGains(list: List, gains: readonly ListedAttribute[]): void {
  list.spaceY = gains.length > 2 * ROWS ? CLOSER : 0;
  list.array = gains;
}

/** Compares a partner's total star map bonuses with `level` lit points and with `next` lit points. */
export function starMapGains(level: number, next = level): ListedAttribute[] {
  const [whole, now, later] = [Number.POSITIVE_INFINITY, level, next].map((proficiencyLevel) =>
    strength.starMapEffects({ proficiencyLevel }),
  );
  return attributeTypes
    .filter((type) => whole!.some(([of]) => of === type))
    .map((type) => {
      const text = createFormatter(type, sumTriples(whole!, type));
      return { name: fullAttributeName(type), now: text(sumTriples(now!, type)), next: text(sumTriples(later!, type)) };
    });
}

type Amount = ReturnType<typeof sumTriples>;

/**
 * Creates a function that formats bonuses to an attribute, such as "10" or "1.5%". The total bonus of all points
 * (`whole`) determines the format, even for a bonus of 0.
 */
function createFormatter(type: number, whole: Amount): (amount: Amount) => string {
  const hasValue = whole.attrNum !== 0 && attributeGroup(type) !== 'ratio';
  const hasRatio = whole.tenThousand !== 0 || !hasValue;
  return ({ attrNum, tenThousand }) =>
    [...(hasValue ? [attrNum] : []), ...(hasRatio ? [`${tenThousand / 100}%`] : [])].join(', ');
}
